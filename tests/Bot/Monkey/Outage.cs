namespace Lanternwood.Bot;

/// <summary>What is wrong with the monkey's outside world.</summary>
internal enum Outage {
    None,
    /// <summary>The device knows that it has no network.</summary>
    Offline,
    NoConnection,
    ServerError,
    Garbage,
    /// <summary>The request is carried out, and its answer is lost.</summary>
    LostAnswer,
    /// <summary>Answers take up to some seconds, and overtake each other.</summary>
    Slow,
    NoAds,
}
