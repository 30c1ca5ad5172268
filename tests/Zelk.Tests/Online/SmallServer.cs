using System.Net;
using System.Net.Sockets;
using System.Text;

namespace Zelk.Tests.Online;

/// <summary>A web server on this computer that gives the same answer to everybody, and keeps what it was sent.</summary>
internal sealed class SmallServer : IDisposable
{
    private readonly TcpListener _listener = new(IPAddress.Loopback, 0);
    private readonly List<string> _received = [];
    private readonly string? _answer;

    /// <param name="answer">None to leave everybody waiting.</param>
    public SmallServer(string? answer, int status = 200)
    {
        _answer = answer == null ? null : $"HTTP/1.1 {status} X\r\nContent-Length: {Encoding.UTF8.GetByteCount(answer)}\r\nConnection: close\r\n\r\n{answer}";
        _listener.Start();
        Address = $"http://127.0.0.1:{((IPEndPoint)_listener.LocalEndpoint).Port}/";
        _ = Task.Run(Listen);
    }

    public string Address { get; }

    /// <summary>Whole messages with their heads, the first one first.</summary>
    public string[] Received
    {
        get
        {
            lock (_received) return [.. _received];
        }
    }

    public void Dispose() => _listener.Dispose();

    private async Task Listen()
    {
        try
        {
            while (true) _ = Serve(await _listener.AcceptTcpClientAsync());
        }
        catch (Exception e) when (e is SocketException or ObjectDisposedException)
        {
            // The test is over.
        }
    }

    private async Task Serve(TcpClient client)
    {
        var stream = client.GetStream();
        var message = new MemoryStream();
        var buffer = new byte[4096];
        while (!IsWhole(Encoding.UTF8.GetString(message.ToArray())))
        {
            var count = await stream.ReadAsync(buffer);
            if (count == 0) return;
            message.Write(buffer, 0, count);
        }
        lock (_received) _received.Add(Encoding.UTF8.GetString(message.ToArray()));
        if (_answer == null) return;
        await stream.WriteAsync(Encoding.UTF8.GetBytes(_answer));
        client.Dispose();
    }

    private static bool IsWhole(string message)
    {
        var end = message.IndexOf("\r\n\r\n", StringComparison.Ordinal);
        if (end < 0) return false;
        const string length = "Content-Length: ";
        var at = message.IndexOf(length, StringComparison.OrdinalIgnoreCase);
        return at < 0 || Encoding.UTF8.GetByteCount(message[(end + 4)..]) >= int.Parse(message[(at + length.Length)..message.IndexOf('\r', at)]);
    }
}
