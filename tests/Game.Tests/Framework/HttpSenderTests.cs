using System.Net;
using System.Net.Sockets;
using System.Text;

namespace Lanternwood.Game.Tests;

public sealed class HttpSenderTests : GameWorld {
    private readonly HttpListener server = new();
    private readonly HttpSender sender;
    private readonly List<HttpResponse> answers = [];
    private readonly List<string> asked = [];

    public HttpSenderTests() {
        var finder = new TcpListener(IPAddress.Loopback, 0);
        finder.Start();
        string address = $"http://localhost:{((IPEndPoint)finder.LocalEndpoint).Port}/";
        finder.Stop();
        server.Prefixes.Add(address);
        server.Start();
        sender = new(address);
        Device.Online = static () => true;
        _ = Task.Run(Serve);
    }

    private async Task Serve() {
        while (server.IsListening) {
            HttpListenerContext context;
            try { context = await server.GetContextAsync(); }
            catch (Exception) { return; }
            var request = context.Request;
            string body = await new StreamReader(request.InputStream, Encoding.UTF8).ReadToEndAsync();
            lock (asked) asked.Add($"{request.HttpMethod} {request.RawUrl} {request.ContentType} {request.Headers["X-Sign"]} {body}".TrimEnd());
            string path = request.Url!.AbsolutePath;
            if (path == "/silent") continue;
            if (path == "/stalled") {
                context.Response.OutputStream.Write("hel"u8);
                context.Response.OutputStream.Flush();
                continue;
            }
            if (path == "/none") context.Response.StatusCode = 404;
            if (path == "/charset") context.Response.ContentType = "text/plain; charset=utf-7";
            string answer = path switch {
                "/bundle.manifest" => "Version: 1\nCRC: 907060870\nHash: x",
                "/bad.manifest" => "CRC: 5",
                _ => "hello",
            };
            context.Response.OutputStream.Write(Encoding.UTF8.GetBytes(answer));
            context.Response.Close();
        }
    }

    public override void Dispose() {
        server.Close();
        base.Dispose();
    }

    private HttpResponse Answer(Action<Action<HttpResponse>> send) {
        HttpResponse? answer = null;
        string? text = null;
        send(r => { answer = r; text = r.Text; r.IsRetainRequest = true; });
        for (int i = 0; i < 5000 && answer is null; i++) { Loop.Frame(0.02f); Thread.Sleep(1); }
        answers.Add(answer!);
        return answer!;
    }

    [Fact]
    public void Requests_arrive_as_they_were_meant() {
        Assert.Equal("hello", Answer(done => sender.HttpGet(null, "get", new Dictionary<string, string> { ["a"] = "1", ["b"] = "x%20y" }, done)).Text);
        Answer(done => sender.HttpPost(null, "form", new Dictionary<string, string> { ["a b"] = "1&2" }, done));
        Answer(done => sender.HttpPost(null, "text", "a=1", done));
        Answer(done => sender.HttpPost(null, "bytes", "{}"u8.ToArray(), done, 5, "application/json"));
        Answer(done => sender.HttpPostWithHeader(null, "head", "x"u8.ToArray(), done, 5, new Dictionary<string, string> { ["X-Sign"] = "s" }));
        Assert.Equal([
            "GET /get?a=1&b=x%20y", "POST /form application/x-www-form-urlencoded  a+b=1%262", "POST /text?a=1 application/x-www-form-urlencoded",
            "POST /bytes application/json  {}", "POST /head  s x",
        ], asked);
        Assert.All(answers, a => Assert.False(a.IsAnyError));
        answers[0].DisposeRequest();
        answers[0].DisposeRequest();
        Assert.Null(answers[0].Text);
    }

    [Fact]
    public void A_reply_is_read_whatever_charset_it_names_and_ends_at_the_limit() {
        Assert.Equal("hello", Answer(done => sender.HttpGet(null, "charset", null, done, mostBytes: 5)).Text);
        Assert.EndsWith("the reply is too long", Answer(done => sender.HttpGet(null, "long", null, done, mostBytes: 4)).ErrorMessage);
    }

    [Fact]
    public void Every_failure_comes_to_the_callback() {
        var refused = Answer(done => sender.HttpGet(null, "none", new Dictionary<string, string> { ["key"] = "secret" }, done));
        Assert.Contains("/none: Http Error: 404", Assert.Single(Lines));
        Assert.Equal((true, false, 404L, null), (refused.IsHttpError, refused.IsNetworkError, refused.ResponseCode, refused.Text));
        Assert.StartsWith("Http Error: 404, Message: ", refused.ErrorMessage);

        var late = Answer(done => sender.HttpGet(null, "silent", null, done, 1));
        Assert.Equal((false, true, -1L), (late.IsHttpError, late.IsNetworkError, late.ResponseCode));

        Device.Online = static () => false;
        HttpResponse? offline = null;
        sender.HttpPost(null, "x", "", r => offline = r);
        Assert.Equal("Network Error: -1, Message: No Network", offline!.ErrorMessage);
        sender.HttpGet(null, "x", null, null);
    }

    [Fact]
    public void Progress_is_told_before_during_and_once_after() {
        var told = new List<bool>();
        Answer(done => {
            sender.HttpGet(null, "get", null, r => { told.Add(true); done(r); }, onDownloadProgress: r => told.Add(r.IsDone));
            Assert.Equal([false], told);
        });
        // The last two are the last progress and the completion.
        Assert.Equal(2, told.Count(static done => done));
    }

    [Fact]
    public void A_download_whose_server_falls_silent_ends() {
        using var request = new Lanternwood.Engine.WebRequest("GET", sender.BaseUrl + "stalled") { MostSilentSeconds = 1 };
        request.Send();
        Assert.True(SpinWait.SpinUntil(() => request.IsDone, 10_000));
        Assert.Equal((true, "Request timeout", 3L), (request.IsNetworkError, request.Error, request.DownloadedBytes));
    }

    [Theory]
    [InlineData("bundle", true)]
    [InlineData("bad", false)]
    [InlineData("none", false)]
    public void Files_are_checked_against_their_sum(string file, bool good) {
        var answer = Answer(done => sender.HttpGetAssets(null, file, done));
        Assert.Equal((good, !good, true), (answer.AssetBundle is not null, answer.IsAnyError, answer.IsAssetBundleLoaded));
    }
}
