namespace Lanternwood.Game;

public enum Prop_Type { GAIN = 1, CURSE, BUFF, ROLE }
