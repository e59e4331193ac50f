using Lanternwood.Game.Tests;

// The tests start this assembly as a game of its own when they need one that they can kill.
return args switch {
    ["save-for-ever", var folder] => KillTests.SaveForEver(folder),
    ["play-for-ever", var folder] => RunTests.PlayForEver(folder),
    ["work-for-ever", var folder] => LedgerTests.WorkForEver(folder),
    _ => 0,
};
