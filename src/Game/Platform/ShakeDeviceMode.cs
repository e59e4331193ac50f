namespace Lanternwood.Game;

public enum ShakeDeviceMode { VeryShort, Short, MultiShort, Long }
