namespace Lanternwood.Game;

public enum TalentType { HP = 1, ATK, ASPD, Resume, EquipEffect, TimeIncome, DEF }
