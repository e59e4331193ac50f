using System.Collections.Concurrent;
using System.Net;
using System.Text.Json.Nodes;
using Microsoft.AspNetCore.Builder;
using Microsoft.AspNetCore.Hosting;
using Microsoft.AspNetCore.Http;
using Microsoft.AspNetCore.Http.Extensions;

namespace Lanternwood.Server;

/// <summary>The services over real HTTP on 127.0.0.1, with faults that can be switched on.</summary>
public sealed class TestServer : IDisposable {
    private const int UnknownCode = 5000;

    private readonly WebApplication app;
    private volatile CancellationTokenSource silence = new();

    /// <param name="port">0 takes any free one.</param>
    public TestServer(ServiceContext context, int port = 0) {
        Host = new ServiceHost(context);
        var builder = WebApplication.CreateEmptyBuilder(new WebApplicationOptions());
        builder.WebHost.UseKestrelCore().ConfigureKestrel(options => options.Listen(IPAddress.Loopback, port));
        app = builder.Build();
        app.Run(Serve);
        Task.Run(() => app.StartAsync()).GetAwaiter().GetResult();
    }

    public ServiceHost Host { get; }
    /// <summary>The services.ini for this server.</summary>
    public string Settings => Host.SettingsFor(app.Urls.Single());
    /// <summary>Everything that arrived, the oldest first.</summary>
    public ConcurrentQueue<ServiceRequest> Requests { get; } = [];

    public Fault Fault { get; set; }
    /// <summary>The fault only hits paths that contain this.</summary>
    public string FaultyPath { get; set; } = "";
    public TimeSpan Delay { get; set; } = TimeSpan.FromSeconds(2);
    /// <summary>Asked first; where it gives a reply, the services do not see the request.</summary>
    public Func<ServiceRequest, ServiceReply?>? Override { get; set; }

    /// <summary>Breaks off the requests that are being left without an answer.</summary>
    public void DropConnections() => Interlocked.Exchange(ref silence, new CancellationTokenSource()).Cancel();

    public void Dispose() {
        silence.Cancel();
        Task.Run(async () => {
            await app.StopAsync(new CancellationToken(canceled: true));
            await app.DisposeAsync();
        }).Wait();
    }

    private async Task Serve(HttpContext http) {
        using var body = new MemoryStream();
        await http.Request.Body.CopyToAsync(body);
        var request = new ServiceRequest(new Uri(http.Request.GetEncodedUrl()), http.Request.ContentType, body.ToArray());
        var fault = request.Path.Contains(FaultyPath) ? Fault : Fault.None;
        using var silenceEnd = CancellationTokenSource.CreateLinkedTokenSource(silence.Token, http.RequestAborted);
        Requests.Enqueue(request);
        if (fault == Fault.NoAnswer) {
            await Task.Delay(Timeout.Infinite, silenceEnd.Token).ConfigureAwait(ConfigureAwaitOptions.SuppressThrowing);
            http.Abort();
            return;
        }
        if (fault == Fault.Delay) await Task.Delay(Delay);
        var reply = Override?.Invoke(request) ?? Answer(request, fault);
        http.Response.StatusCode = (int)reply.Status;
        http.Response.ContentType = reply.ContentType;
        http.Response.ContentLength = reply.Body.Length;
        // Kestrel closes a connection whose reply is shorter than announced.
        await http.Response.Body.WriteAsync(reply.Body.AsMemory(0, fault == Fault.CutBody ? reply.Body.Length / 2 : reply.Body.Length));
    }

    private ServiceReply Answer(ServiceRequest request, Fault fault) => fault switch {
        Fault.NotFound => ServiceReply.Error(HttpStatusCode.NotFound),
        Fault.ServerError => ServiceReply.Error(HttpStatusCode.InternalServerError),
        Fault.Garbage => ServiceReply.Bytes([0xFF, 0xFE, .. "<html>{\"code\": 2. 0"u8, 0]),
        Fault.MissingMembers => ServiceReply.Json(new JsonObject()),
        Fault.UnknownCode => Refusal(UnknownCode),
        Fault.TokenError => Refusal((int)PublisherCode.UnknownToken),
        Fault.WrongSign => WithWrongSign(request),
        _ => Host.Answer(request),
    };

    /// <summary>In both envelopes at once, the publisher's and the maker's.</summary>
    private static ServiceReply Refusal(int code) => ServiceReply.Json(new JsonObject { ["code"] = code, ["resultCode"] = code, ["resultMessage"] = "refused" });

    // Only the operations backend signs its replies.
    private ServiceReply WithWrongSign(ServiceRequest request) {
        if (request.Path.StartsWith(BasePaths.Operations, StringComparison.Ordinal) && Host.Answer(request) is { Status: HttpStatusCode.OK } reply
            && JsonNode.Parse(reply.Body)?["data"] is JsonObject data && data.ContainsKey("sign")) {
            data["sign"] = new string('0', 32);
            return ServiceReply.Json(data.Root);
        }
        return Refusal((int)PublisherCode.WrongSign);
    }
}
