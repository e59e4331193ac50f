using System.Net.Http.Headers;

namespace Lanternwood.Services;

/// <summary>The services inside the program: an HTTP message handler that answers without opening a socket.</summary>
public sealed class BuiltInServices(ServiceHost host) : HttpMessageHandler {
    private const string Address = "https://built-in.invalid";

    /// <summary>The handler to send requests through, and the settings that go with it.</summary>
    public static (HttpMessageHandler Handler, string Settings) Open(string dataFolder, string resourcesFolder, Func<DateTimeOffset> clock) {
        var host = new ServiceHost(new ServiceContext(Path.Combine(dataFolder, "services"), Path.Combine(resourcesFolder, "services"), clock));
        // These services have one user. A fixed name keeps a save that was moved here from counting as a stranger's and being wiped.
        return (new BuiltInServices(host), host.SettingsFor(Address) + "[Channel]\nUser=local\n");
    }

    protected override async Task<HttpResponseMessage> SendAsync(HttpRequestMessage request, CancellationToken cancellationToken) {
        byte[] body = request.Content is { } content ? await content.ReadAsByteArrayAsync(cancellationToken).ConfigureAwait(false) : [];
        var reply = host.Answer(new ServiceRequest(request.RequestUri!, request.Content?.Headers.ContentType?.ToString(), body));
        return new HttpResponseMessage(reply.Status) {
            Content = new ByteArrayContent(reply.Body) {
                Headers = { ContentType = MediaTypeHeaderValue.Parse(reply.ContentType), ContentLength = reply.Body.Length },
            },
        };
    }
}
