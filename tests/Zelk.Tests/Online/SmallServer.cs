/*
 * Accepts connections on a free loopback port and answers each HTTP message with what the given
 * function returns for it. The listener starts before the address is built, since the port is
 * known only then, and a background task accepts clients until Dispose closes the listener. Serve
 * gathers bytes until IsWhole agrees, keeps the message and only then asks for the answer. The
 * serving tasks and the test share _received, so both take its lock.
 */
using System.Net;
using System.Net.Sockets;
using System.Text;

namespace Zelk.Tests.Online;

/// <summary>A web server on this computer. It keeps what it was sent.</summary>
internal sealed class SmallServer : IDisposable
{
    private readonly TcpListener _listener = new(IPAddress.Loopback, 0);
    private readonly List<string> _received = [];
    private readonly Func<string, string?> _answer;

    /// <summary>Says the same to everybody.</summary>
    public SmallServer(string answer, int status = 200) : this(_ => Answer(status, answer))
    {
    }

    /// <param name="answer">Is told the whole message, and says to the last sign what goes back; none to leave them waiting.</param>
    public SmallServer(Func<string, string?> answer)
    {
        _answer = answer;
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

    /// <summary>
    /// The length counts UTF-8 bytes, not characters, so "é" gives 2. Each header in head must
    /// bring its own line end.
    /// </summary>
    public static string Answer(int status, string text, string head = "") =>
        $"HTTP/1.1 {status} X\r\n{head}Content-Length: {Encoding.UTF8.GetByteCount(text)}\r\nConnection: close\r\n\r\n{text}";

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
        // Decoded from the start after each read, because a read may end in the middle of a
        // character.
        while (!IsWhole(Encoding.UTF8.GetString(message.ToArray())))
        {
            var count = await stream.ReadAsync(buffer);
            if (count == 0) return;
            message.Write(buffer, 0, count);
        }
        var whole = Encoding.UTF8.GetString(message.ToArray());
        lock (_received) _received.Add(whole);
        if (_answer(whole) is not { } answer) return;
        await stream.WriteAsync(Encoding.UTF8.GetBytes(answer));
        client.Dispose();
    }

    /// <summary>
    /// Without a Content-Length the blank line ends the message. With "Content-Length: 5" and "abc"
    /// after the blank line, 3 is less than 5 and reading goes on.
    /// </summary>
    private static bool IsWhole(string message)
    {
        var end = message.IndexOf("\r\n\r\n", StringComparison.Ordinal);
        if (end < 0) return false;
        const string length = "Content-Length: ";
        var at = message.IndexOf(length, StringComparison.OrdinalIgnoreCase);
        return at < 0 || Encoding.UTF8.GetByteCount(message[(end + 4)..]) >= int.Parse(message[(at + length.Length)..message.IndexOf('\r', at)]);
    }
}
