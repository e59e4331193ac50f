using Lanternwood.Game.Tests;

// The tests start this assembly as a game of its own when they need one that they can kill.
return args is ["save-for-ever", var folder] ? KillTests.SaveForEver(folder) : 0;
