namespace Lanternwood.Engine;

internal enum Comparison { True, False, Equal, More, Less }
