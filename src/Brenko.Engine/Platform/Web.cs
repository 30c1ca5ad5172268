using System.Net.Http.Headers;
using System.Net.NetworkInformation;
using System.Text;

namespace Brenko.Engine;

/// <summary>
/// Asks servers and tells them things, never on the main thread and never without end. Only where nobody on the way can read
/// or change it: over https, or on this computer. A server that sends elsewhere is not followed: nobody has named that place.
/// </summary>
public static class Web
{
    private const int MostBytes = 1 << 20;

    private static readonly Lazy<HttpClient> Client = new(static () => new HttpClient(new SocketsHttpHandler { UseCookies = false, AllowAutoRedirect = false })
    {
        // Each question has its own limit.
        Timeout = Timeout.InfiniteTimeSpan, MaxResponseContentBufferSize = MostBytes,
    });

    static Web() => StaticState.OnReset(static () => IsReachable = NetworkInterface.GetIsNetworkAvailable);

    /// <summary>There is a network. Whether a server answers shows only when it is asked.</summary>
    public static Func<bool> IsReachable { get; set; } = NetworkInterface.GetIsNetworkAvailable;

    /// <exception cref="Exception">There was no answer in time, or none that says all went well.</exception>
    public static Task<string> Get(string address, TimeSpan patience) =>
        Within(patience, token => Client.Value.GetStringAsync(Check(address), token));

    /// <summary>Whoever says that it went well has taken it, whatever else they say and whether or not that comes to its end.</summary>
    /// <param name="key">Says who sends it; empty for nobody.</param>
    /// <exception cref="HttpRequestException">It was not taken; the status says why, if there was an answer.</exception>
    /// <exception cref="Exception">It was not taken in time.</exception>
    public static Task Post(string address, string json, string key, TimeSpan patience) => Within(patience, async token =>
    {
        using var message = new HttpRequestMessage(HttpMethod.Post, Check(address));
        message.Content = new StringContent(json, Encoding.UTF8, "application/json");
        if (key != "") message.Headers.Authorization = new AuthenticationHeaderValue("Bearer", key);
        using var answer = await Client.Value.SendAsync(message, HttpCompletionOption.ResponseHeadersRead, token).ConfigureAwait(false);
        answer.EnsureSuccessStatusCode();
        return "";
    });

    /// <summary>Writes what lies at an address into a file. Only the server at that address may answer: it can't send the game elsewhere.</summary>
    /// <param name="patience">How long it may be silent.</param>
    /// <param name="report">Told how much of it is there, as far as that is known.</param>
    /// <exception cref="Exception">It did not come, or not all of it, or there is too much.</exception>
    public static async Task Download(string address, string file, long mostBytes, TimeSpan patience, Action<float> report)
    {
        using var silence = new CancellationTokenSource(patience);
        using var answer = await Client.Value.GetAsync(Check(address), HttpCompletionOption.ResponseHeadersRead, silence.Token).ConfigureAwait(false);
        answer.EnsureSuccessStatusCode();
        var announced = answer.Content.Headers.ContentLength ?? 0;
        await using var from = await answer.Content.ReadAsStreamAsync(silence.Token).ConfigureAwait(false);
        await using var to = File.Create(file);
        var buffer = new byte[1 << 16];
        for (var total = 0L; ;)
        {
            silence.CancelAfter(patience);
            var count = await from.ReadAsync(buffer, silence.Token).ConfigureAwait(false);
            if (count == 0) return;
            total += count;
            if (Math.Max(total, announced) > mostBytes) throw new InvalidDataException($"{address} is too large.");
            await to.WriteAsync(buffer.AsMemory(0, count), silence.Token).ConfigureAwait(false);
            if (announced > 0) report((float)total / announced);
        }
    }

    private static async Task<string> Within(TimeSpan patience, Func<CancellationToken, Task<string>> ask)
    {
        using var limit = new CancellationTokenSource(patience);
        // Looking up names and proxies may block, and not every step hears of the limit.
        return await Task.Run(() => ask(limit.Token)).WaitAsync(patience).ConfigureAwait(false);
    }

    private static Uri Check(string address)
    {
        var uri = new Uri(address);
        return uri.Scheme == Uri.UriSchemeHttps || (uri.Scheme == Uri.UriSchemeHttp && uri.IsLoopback)
            ? uri : throw new ArgumentException("Only https addresses are used.");
    }
}
