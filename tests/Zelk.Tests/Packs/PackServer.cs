/*
 * Offers one file over HTTP on a free loopback port and spoils the delivery in the way the Answer
 * value says. A background task takes one client after another, reads its request once, replies
 * and closes the connection, until Dispose closes the listener or a connection breaks.
 */
using System.Net;
using System.Net.Sockets;
using System.Text;
using Answer = Zelk.Tests.Packs.ForeignPackTests.Answer;

namespace Zelk.Tests.Packs;

/// <summary>Sends a file, more or less as it is asked to.</summary>
internal sealed class PackServer : IDisposable
{
    private readonly TcpListener _listener = new(IPAddress.Loopback, 0);

    public PackServer(byte[] file, Answer answer)
    {
        _listener.Start();
        Address = $"http://127.0.0.1:{((IPEndPoint)_listener.LocalEndpoint).Port}/";
        _ = Task.Run(() => Listen(file, answer));
    }

    public string Address { get; }

    public void Dispose() => _listener.Dispose();

    private async Task Listen(byte[] file, Answer answer)
    {
        try
        {
            while (true)
            {
                using var client = await _listener.AcceptTcpClientAsync();
                await Serve(client.GetStream(), file, answer);
            }
        }
        catch (Exception e) when (e is SocketException or ObjectDisposedException or IOException)
        {
            // The test is over.
        }
    }

    private async Task Serve(NetworkStream stream, byte[] file, Answer answer)
    {
        var asked = new byte[4096];
        if (await stream.ReadAsync(asked) == 0) return;
        // The first request is sent on to "/elsewhere", and only a client that follows gets the
        // file.
        var isMoved = answer == Answer.Redirect && !Encoding.ASCII.GetString(asked).Contains("/elsewhere");
        var head = isMoved ? $"302 Found\r\nLocation: {Address}elsewhere" : "200 OK";
        // One flipped bit keeps the length but changes the hash.
        if (answer == Answer.Other) file[^1] ^= 1;
        await stream.WriteAsync(Encoding.ASCII.GetBytes($"HTTP/1.1 {head}\r\nContent-Length: {(isMoved ? 0 : file.Length)}\r\nConnection: close\r\n\r\n"));
        // The head has promised the full length, so for Cut a file of 1000 bytes breaks off after
        // 500 and the client can tell that it ended early.
        if (!isMoved) await stream.WriteAsync(file.AsMemory(0, answer == Answer.Cut ? file.Length / 2 : file.Length));
    }
}
