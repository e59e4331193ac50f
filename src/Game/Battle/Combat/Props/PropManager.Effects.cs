using static Lanternwood.Game.Prop_Item;

namespace Lanternwood.Game;

// What props change once, when they come and go. Those not named here are asked for where they act.
partial class PropManager {
    /// <summary>The room in which a prop that grows with the room number was last gained.</summary>
    private const string BuffRoomKey = "BuffCountLevel";
    private const int RoomsPerBuffStep = 20;
    private const float ElsaChargeCut = 0.5f;

    /// <summary>What those props gave, to take back just that.</summary>
    private readonly Dictionary<Prop_Item, int> given = [];

    private void ApplyGain(PropInfo row, bool isRestore) {
        int shareOfHealth = Space.Round(row.basis * Hero.baseMaxHp);
        if (row.type is 替身玩偶 or 护身符 or 蓝天仙子的祝福 or 屠龙剑 or 钢笔尖 or 纺车针) MainGamePanel.instance?.ShowPorp(row.type);
        switch (row.type) {
            case 阿拉灯神灯: SkillManager.instance.randomSkillNum++; break;
            case 新鲜的苹果 or 烤熟的火鸡: maxHp += shareOfHealth; break;
            case 勇气: critRate += row.basis; break;
            case 金斧头 or 银斧头 or 铜斧头: finaldamageRote += row.basis; break;
            case 毒药瓶: RaiseElement(ElementAttribute.POISON, row.basis); break;
            case 闪电: RaiseElement(ElementAttribute.THUNDER, row.basis); break;
            case 火柴: RaiseElement(ElementAttribute.FIRE, row.basis); break;
            case 冰晶: RaiseElement(ElementAttribute.ICE, row.basis); break;
            case 仙女的魔药: replyHPRate += row.basis; break;
            case 骑士盾: tenacity += row.basis; break;
            case 橡胶果实: thorns += row.basis; break;
            case 隐形斗篷: dodge += row.basis; break;

            case 皇帝的新衣:
                tenacity -= row.basis;
                dodge += row.adds;
                break;
            case 纺车针: finaldamageRote += row.adds; break;
            case 魔女的药: missRate += row.basis; break;
            case 腐烂的火鸡:
                maxHp -= shareOfHealth;
                playerMoveSpeed += row.effect;
                break;
            case 毒苹果:
                maxHp -= shareOfHealth;
                RaiseElement(ElementAttribute.POISON, row.adds);
                break;
            case 磨损的斧头 or 诅咒手套: finaldamageRote -= row.basis; break;
            case 倒霉蛋: critRate -= row.basis; break;
            case 霉运星 when !isRestore: SkillManager.instance.RandomRemoveSkill(1); break;
            case 巫婆的灵药: replyHPRate -= row.basis; break;
            case 沉重枷锁:
                atkCd -= row.effect / 1000f;
                critMult += row.adds;
                break;

            case 爱丽丝专属: Hero.killRate += row.basis; break;
            case 阿里巴巴专属: GetShadowPlayer(); break;
            case 艾莎专属 when Hero.kit is ElsaKit: Hero.powerStorageTime -= ElsaChargeCut; break;
            case 托尔专属:
                (Hero.kit as BobbyKit)?.rageSkillExpendMult *= 1 - row.basis;
                GrantIfMissing(Skill_Type.THROUGH_WALL);
                GrantIfMissing(Skill_Type.WATER_FLOAT);
                break;

            case 穿墙小 or 水上漂小: SkillManager.instance.UpdatePassage(); break;
            case 强壮: damage += AmountByRoom(row, isRestore); break;
            case 祝福: maxHp += AmountByRoom(row, isRestore); break;
        }
    }

    private void ApplyDrop(PropInfo row) {
        given.Remove(row.type, out int amount);
        switch (row.type) {
            case 强壮: damage -= amount; break;
            case 祝福: maxHp -= amount; break;
        }
    }

    private void RaiseElement(ElementAttribute element, float rate) =>
        elementAttributeDic[element] = elementAttributeDic.GetValueOrDefault(element, 1) + rate;

    private static void GrantIfMissing(Skill_Type skill) {
        if (!SkillsAndProps.Has(skill)) SkillManager.instance.AddSkill(skill, isAdd: true, isSave: false);
    }

    private int AmountByRoom(PropInfo row, bool isRestore) {
        // Two props share the plain key, so each also keeps its own.
        string ownKey = BuffRoomKey + row.Id;
        int room = LevelManager.instance.Level;
        if (!isRestore) {
            DataCoder.SaveValue(BuffRoomKey, room);
            DataCoder.SaveValue(ownKey, room);
        }
        else if (!DataCoder.LoadValue(ownKey, out room)) room = DataCoder.LoadValue<int>(BuffRoomKey);
        given[row.type] = room / RoomsPerBuffStep * row.effect;
        return given[row.type];
    }

    /// <summary>Lets each of Alibaba's attack clips call his shadow, for this run's hero alone.</summary>
    public void GetShadowPlayer() {
        const string Call = nameof(CharacterPlayer.DoOtherEvent);
        if (Hero.playerRole != PlayerRole.ALIBABA || Hero.anim is not { } anim) return;
        foreach (int number in Hero.attackClips.Append(Hero.specialAttackClip)) {
            string clip = CharacterPlayer.AttackClipName(number);
            var events = anim.EventsOf(clip);
            if (events.Count > 0 && events.All(static e => e.Operation != Call)) anim.AddEvent(clip, events[0].Time, Call, 0);
        }
    }
}
