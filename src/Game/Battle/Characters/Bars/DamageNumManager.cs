namespace Lanternwood.Game;

/// <summary>A ring of texts that show damage in turn. No template has one: the numbers over fighters are <see cref="HPTxt"/>.</summary>
public sealed class DamageNumManager : Component {
    public List<DamageNumDestory> listDN = [];
    /// <summary>The text to try next, counted from 1.</summary>
    public int index;

    protected override void OnCreated() => listDN = Node.GetAllBelow<DamageNumDestory>(inactive: true);

    public void ShowDamageNum(int damage) {
        if (listDN.Count == 0) return;
        if (listDN[0].Node.Active) {
            for (index = Math.Max(index, 1); index <= listDN.Count; index++) {
                if (listDN[index - 1].Node.Active) continue;
                listDN[index - 1].SetDamage(damage);
                index++;
                return;
            }
        }
        // The first is free, or all are busy: then it starts again.
        index = 1;
        listDN[0].SetDamage(damage);
    }
}
