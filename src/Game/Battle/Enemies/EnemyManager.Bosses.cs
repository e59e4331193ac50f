namespace Lanternwood.Game;

// What the bosses' bar shows: those who are there, and those they will still split into.
partial class EnemyManager {
    /// <summary>Health of all bosses, those to come included.</summary>
    public int GetAllEnemyHp(HpMeasure type = HpMeasure.Current) {
        var level = LevelManager.instance;
        var curses = level.enemyBuffsList;
        long endlessHp = EndlessManager.GetBaseData(level.Level).hp;
        float hpBonus = curses.Contains(AdditionType.生命提高) ? BuffInfo.Of(AdditionType.生命提高)?.basis ?? 0 : 0;
        float reviveShare = curses.Contains(AdditionType.复生) ? BuffInfo.Of(AdditionType.复生)?.basis ?? 0 : 0;
        int sum = 0;
        foreach (var enemy in enemyList) {
            if (enemy.data.type != EnemyType.Boss) continue;
            sum += type == HpMeasure.Current ? enemy.currentHp : enemy.maxHp;
            if (type == HpMeasure.Max || enemy.additionalNum >= 1)
                sum += (int)((1 + hpBonus) * (level.IsEndless ? enemy.data.endlessHp * endlessHp : enemy.data.hp) * reviveShare);
            int count = 1;
            foreach (var (row, num) in Children(enemy)) {
                if (row.type != EnemyType.Boss) continue;
                count *= num;
                if (level.IsEndless) {
                    float hp = row.endlessHp * endlessHp;
                    sum += count * (int)hp + (int)(hp * count * hpBonus) + (int)((1 + hpBonus) * hp * count * reviveShare);
                }
                else sum += count * row.hp + (int)(hpBonus * count * row.hp) + (int)(reviveShare * count * row.hp);
            }
        }
        return sum;
    }

    /// <summary>Everyone who lives, and everyone they will still split into.</summary>
    public int GetAllEnemCount() {
        int sum = 0;
        foreach (var enemy in enemyList) {
            int count = 1;
            sum++;
            foreach (var (_, num) in Children(enemy)) {
                count *= num;
                sum += count;
            }
        }
        return sum;
    }

    /// <summary>The kinds an enemy's line splits into, one after the other. A line that comes back to a kind ends there.</summary>
    private static IEnumerable<(EnemyData Row, int Num)> Children(CharacterEnemy enemy) {
        var row = enemy.data;
        var seen = new HashSet<EnemyData> { row };
        while (!enemy.isCopy && row.eventInfo is [EnemyData.Splits, var id, var num, ..]) {
            if (id == EnemyData.Own || id == row.Id) {
                yield return (row, num);
                yield break;
            }
            if (StaticGroup<EnemyData>.GetStaticInfoById(id) is not { } next || !seen.Add(next)) yield break;
            row = next;
            yield return (row, num);
        }
    }
}
