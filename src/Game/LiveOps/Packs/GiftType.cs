namespace Lanternwood.Game;

/// <summary>The offer packs. A member's name is also the save key of its bought flag.</summary>
public enum GiftType {
    初级礼包, 勇者礼包, 大师礼包, 宝石合成礼包, 宝石强化礼包, 爱丽丝角色礼包, 阿里巴巴角色礼包, 小红帽角色礼包, ElsaGift = 9, BobbyGift,
    EveryDaySupplyGift = 100, EveryDayGropUpGift, EveryDayAdvanceGift, EveryDayTicketGift, EveryDayStoneGift,
    TimeAlibabaGift = 201, TimeElsaGift, TimeTenBoxGift, TimeFourQualityGift, TimeFiveQualityGift, TimeBobbyGift,
    MergePack1 = 301, MergePack2, MergePack3, MergePack4, MergePack5,
}
