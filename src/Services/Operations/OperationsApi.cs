using System.Globalization;
using System.Security.Cryptography;

namespace Lanternwood.Services;

/// <summary>The signature and the envelope that the services of the operations backend share.</summary>
public sealed class OperationsApi(ServiceContext context) {
    public static ServiceReply Reply(OperationsCode code, JsonNode? data = null, string? message = null) =>
        ServiceReply.Result((int)code, data, message ?? code.ToString());

    /// <summary>A route that only takes requests whose "sign" is that of their <paramref name="signText"/>.</summary>
    public Route Signed(string name, Func<ServiceRequest, string> signText, Func<ServiceRequest, ServiceReply> answer) =>
        new(BasePaths.Operations + name, request => {
            if (request["AppName"].Length == 0 || request["DeviceTime"].Length < 3 || !request["DeviceTime"].All(char.IsAsciiDigit))
                return Reply(OperationsCode.BadRequest);
            return request["sign"] == Sign(request, signText(request)) ? answer(request) : Reply(OperationsCode.WrongSign);
        });

    /// <summary>The last three digits of the request's time pick three characters of its app name, which go into the text before MD5.</summary>
    public string Sign(ServiceRequest request, string text) {
        string app = request["AppName"];
        char[] picked = [.. request["DeviceTime"][^3..].Select(digit => app[Math.Min(digit - '0', app.Length - 1)])];
        int[] positions = [.. context.Keys.SignPositions.Split('|').Select(static position => int.Parse(position, CultureInfo.InvariantCulture))];
        var mixed = new StringBuilder(text);
        mixed.Insert(Math.Min(positions[0], mixed.Length), picked[0]);
        mixed.Insert(Math.Max(mixed.Length - positions[1], 0), picked[1]);
        mixed.Insert(Math.Max(mixed.Length - positions[2], 0), picked[2]);
        return Convert.ToHexStringLower(MD5.HashData(Encoding.UTF8.GetBytes(mixed.ToString())));
    }
}
