namespace Lanternwood.Game;

/// <summary>A reply of the user-data server; code 0 if there was no readable one.</summary>
public sealed record CorvaneLoginResult(int resultCode, string resultMessage) {
    public static CorvaneLoginResult Read(HttpResponse response) {
        if (response.IsAnyError) return new(0, response.ErrorMessage);
        ToleranceJsonData reply = Json.Parse(response.Text);
        return reply.HasError ? new(0, "Get json doc failed!") : new(reply["resultCode"].AsInt, reply["resultMessage"].AsString);
    }
}
