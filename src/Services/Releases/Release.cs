namespace Lanternwood.Services;

/// <summary>A published file. Only a version of the app has a note and a share of the players.</summary>
public sealed record Release(string Version, string FileName, string Signature, string Note = "", int Percent = 100);
