using System.Net;
using System.Text;

namespace Lanternwood.Engine;

/// <summary>
/// One HTTP request. The bytes move in the background; the game asks each frame whether it is done. Nothing here throws:
/// a request that fails says so in <see cref="IsHttpError"/> or <see cref="IsNetworkError"/>.
/// </summary>
public sealed class WebRequest(string method, string url, HttpContent? content = null) : IDisposable {
    /// <summary>Far more than any answer needs, and little enough to be read within a frame or two, whatever a server sends.</summary>
    public const int UsualLimit = 1 << 20;
    /// <summary>Room for the largest cloud save or table package.</summary>
    public const int DataLimit = 32 << 20;
    /// <summary>For new versions of the game, which are some 60 MB long.</summary>
    public const int FileLimit = 256 << 20;

    private static HttpClient? client;

    private readonly CancellationTokenSource stop = new();
    private readonly List<(string Name, string Value)> headers = [];
    private readonly MemoryStream body = new();
    private HttpResponseMessage? answer;
    private long downloaded;
    private volatile bool done;
    private bool aborted, disposed;

    /// <summary>How long each second of a time-out lasts: tests need not wait for it.</summary>
    public static TimeSpan Second { get; set; } = TimeSpan.FromSeconds(1);

    public string Url { get; } = url;
    /// <summary>Whole seconds; 0 or less means no limit.</summary>
    public int TimeoutSeconds { get; set; }
    /// <summary>Whole seconds in which the server may send nothing; 0 or less means no limit. For files, which take as long as they take.</summary>
    public int MostSilentSeconds { get; set; }
    /// <summary>A longer body ends the request as a network error.</summary>
    public int MostBytes { get; set; } = UsualLimit;

    public bool IsDone => done;
    /// <summary>The server's status code; -1 without an answer.</summary>
    public long ResponseCode { get; private set; } = -1;
    /// <summary>The server answered that it will not do it.</summary>
    public bool IsHttpError => done && Error.Length > 0 && ResponseCode >= 400;
    /// <summary>No valid answer: no connection, no such name, too late, called off.</summary>
    public bool IsNetworkError => done && Error.Length > 0 && ResponseCode < 400;
    public string Error { get; private set; } = "";

    public long DownloadedBytes => Interlocked.Read(ref downloaded);
    /// <summary>0 to 1; stays 0 until the end if the server does not tell the length.</summary>
    public float Progress => done ? 1 : answer?.Content.Headers.ContentLength is > 0 and var length ? (float)DownloadedBytes / length : 0;

    /// <summary>The body; none before the end and after the release.</summary>
    public byte[]? Data => done && !disposed ? body.ToArray() : null;
    public string? Text => Data is { } data ? Encoding.GetString(data).TrimStart('\uFEFF') : null;

    public void SetHeader(string name, string value) => headers.Add((name, value));

    /// <summary>A header of the answer; none if it has none of that name.</summary>
    public string? ResponseHeader(string name) {
        if (answer is null) return null;
        return answer.Headers.TryGetValues(name, out var values) || answer.Content.Headers.TryGetValues(name, out values)
            ? string.Join(", ", values)
            : null;
    }

    /// <summary>Later requests go to this handler; with none they go to the network.</summary>
    public static void UseHandler(HttpMessageHandler? handler) => client = handler is null ? null : ClientFor(handler);

    /// <summary>Only such addresses are asked: https, or plain http on this machine.</summary>
    public static bool IsSecure(string url) =>
        Uri.TryCreate(url, UriKind.Absolute, out var address)
            && (address.Scheme == Uri.UriSchemeHttps || (address.Scheme == Uri.UriSchemeHttp && address.IsLoopback));

    public void Send() {
        client ??= ClientFor(new SocketsHttpHandler {
            AutomaticDecompression = DecompressionMethods.All,
            PooledConnectionLifetime = TimeSpan.FromMinutes(5),
        });
        var sender = client;
        Background.Run(() => SendAsync(sender));
    }

    public void Abort() {
        if (disposed || done) return;
        aborted = true;
        stop.Cancel();
    }

    /// <summary>Lets go of the body; a request still on its way is called off.</summary>
    public void Dispose() {
        if (disposed) return;
        disposed = true;
        stop.Cancel();
        answer?.Dispose();
    }

    private Encoding Encoding {
        get {
            try { return answer?.Content.Headers.ContentType?.CharSet is { } name ? Encoding.GetEncoding(name.Trim('"')) : Encoding.UTF8; }
            // An unknown name, or one that is no longer allowed.
            catch (Exception error) when (error is ArgumentException or NotSupportedException) { return Encoding.UTF8; }
        }
    }

    private static HttpClient ClientFor(HttpMessageHandler handler) => new(handler) { Timeout = Timeout.InfiniteTimeSpan };

    private async Task SendAsync(HttpClient sender) {
        long code = -1;
        string error = "";
        try {
            if (!IsSecure(Url)) throw new HttpRequestException("the address is not https");
            if (TimeoutSeconds > 0) stop.CancelAfter(TimeoutSeconds * Second);
            using var silence = CancellationTokenSource.CreateLinkedTokenSource(stop.Token);
            AwaitMore();
            using var request = new HttpRequestMessage(new HttpMethod(method), Url) { Content = content };
            foreach (var (name, value) in headers) {
                if (request.Headers.TryAddWithoutValidation(name, value) || content is null) continue;
                content.Headers.Remove(name);
                content.Headers.TryAddWithoutValidation(name, value);
            }
            answer = await sender.SendAsync(request, HttpCompletionOption.ResponseHeadersRead, silence.Token).ConfigureAwait(false);
            await using var stream = await answer.Content.ReadAsStreamAsync(silence.Token).ConfigureAwait(false);
            var block = new byte[16384];
            for (int count; (count = await stream.ReadAsync(block, silence.Token).ConfigureAwait(false)) > 0;) {
                if (body.Length + count > MostBytes) throw new HttpRequestException("the reply is too long");
                AwaitMore();
                body.Write(block, 0, count);
                Interlocked.Add(ref downloaded, count);
            }
            code = (long)answer.StatusCode;
            if (code >= 400) error = answer.ReasonPhrase is { Length: > 0 } reason ? reason : answer.StatusCode.ToString();

            void AwaitMore() {
                if (MostSilentSeconds > 0) silence.CancelAfter(MostSilentSeconds * Second);
            }
        }
        catch (OperationCanceledException) { error = aborted || disposed ? "Request aborted" : "Request timeout"; }
        catch (Exception failure) { error = failure.Message.Length > 0 ? failure.Message : failure.GetType().Name; }
        ResponseCode = code;
        Error = error;
        done = true;
    }
}
