namespace Lanternwood.Services;

/// <param name="TokenDigests">Of the latest sessions, one for each device that logged in; the tokens themselves are not kept.</param>
public sealed record Account(string Id, string Name, string[] TokenDigests);
