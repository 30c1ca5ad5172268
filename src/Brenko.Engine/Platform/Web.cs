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

    /// <param name="key">Says who sends it; empty for nobody.</param>
    /// <exception cref="HttpRequestException">It was not taken; the status says why, if there was an answer.</exception>
    /// <exception cref="Exception">It was not taken in time.</exception>
    public static Task Post(string address, string json, string key, TimeSpan patience) => Within(patience, async token =>
    {
        using var message = new HttpRequestMessage(HttpMethod.Post, Check(address));
        message.Content = new StringContent(json, Encoding.UTF8, "application/json");
        if (key != "") message.Headers.Authorization = new AuthenticationHeaderValue("Bearer", key);
        using var answer = await Client.Value.SendAsync(message, token).ConfigureAwait(false);
        answer.EnsureSuccessStatusCode();
        return "";
    });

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
