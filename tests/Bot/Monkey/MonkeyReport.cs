namespace Lanternwood.Bot;

/// <summary>What one or several monkeys have found. Each finding comes with the presses that led to it.</summary>
public sealed class MonkeyReport {
    public int Presses { get; internal set; }
    public List<string> Errors { get; } = [];
    public List<string> DeadEnds { get; } = [];
    public PanelCensus Panels { get; } = new();

    /// <summary>The first finding of each kind, with how many there were.</summary>
    public IEnumerable<string> Findings => Errors.Concat(DeadEnds).GroupBy(FirstLineWithoutNumbers).Select(static same => $"{same.Count()} x {same.First()}");

    public override string ToString() =>
        $"monkey: {Presses} presses, {Panels.SeenCount} of {Panels.Count} panels seen, errors: {Errors.Count}, stuck: {DeadEnds.Count}";

    private static string FirstLineWithoutNumbers(string finding) => string.Concat(finding.Split('\n')[0].Where(static letter => !char.IsDigit(letter)));
}
