namespace Lanternwood.Game;

/// <summary>Proposes all possible merges and runs the ticked ones at once.</summary>
public sealed class QuickCompound : Component {
    private const int MaxProposals = 40;

    [Authored] public Template quickCompoundItem = null!, compoundSuccessItem = null!;
    [Authored] public Node itemParent = null!, successItemParent = null!, quickCompoundPanel = null!, compoundSuccessPanel = null!;
    [Authored] public EquipCompound equipCompound = null!;
    /// <summary>Switched off between the confirmation and the results.</summary>
    [Authored] public Group controls = null!;
    public readonly List<QuickCompoundItem> quickCompoundItems = [];

    protected override void OnEnabled() => Init();
    protected override void OnDisabled() => Clear();

    public void Init() {
        Clear();
        controls.Interactable = true;
        quickCompoundPanel.LocalScale = Vector3.One;
        quickCompoundPanel.Active = true;
        compoundSuccessPanel.Active = false;
        foreach (var proposal in EquipManager.instance.GetCanCompoundEquip().Values.SelectMany(Proposals).Take(MaxProposals)) {
            var row = quickCompoundItem.Make(itemParent).Get<QuickCompoundItem>()!;
            row.Init(proposal);
            quickCompoundItems.Add(row);
        }
    }

    public void Clear() {
        Tweens.Kill(Node);
        quickCompoundItems.Clear();
        foreach (var row in itemParent.Children) row.Destroy();
        foreach (var row in successItemParent.Children) row.Destroy();
    }

    [Operation]
    public void OnConfirmClick() {
        ExTools.ButtonSound("Sound/sound_btn");
        var rows = quickCompoundItems.FindAll(static row => row.toggle.On && row.Expected is not null);
        if (rows.Count == 0) {
            OnExit();
            return;
        }
        EquipFeedback.Merge(rows.Select(static row => row.Compound()), () => FoldAndMerge(rows));
    }

    private void FoldAndMerge(List<QuickCompoundItem> rows) {
        controls.Interactable = false;
        Tween.Sequence(Node).Unscaled()
            .Append(Tween.Scale(quickCompoundPanel, Axis.Y, 1.1f, 0.05f))
            .Append(Tween.Scale(quickCompoundPanel, Axis.Y, 0, 0.1f))
            .Call(() => {
                quickCompoundPanel.Active = false;
                quickCompoundPanel.LocalScale = Vector3.One;
            })
            .Wait(0.1f)
            .Call(() => Merge(rows));
    }

    [Operation]
    public void OnExit() {
        ExTools.ButtonSound("Sound/sound_btn_return");
        Node.Active = false;
    }

    public void CompountSuccess(List<EquipData> mainData, List<EquipData> compountDate, List<BoxUnit> restitutionItem) {
        controls.Interactable = true;
        compoundSuccessPanel.LocalScale = new(1, 0, 1);
        MusicManager.PlaySound("Sound/宝石合成成功");
        compoundSuccessPanel.Active = true;
        EquipFeedback.ShowRefund(restitutionItem);
        Tween.Sequence(Node).Unscaled()
            .Append(Tween.Scale(compoundSuccessPanel, Axis.Y, 1.1f, 0.1f))
            .Append(Tween.Scale(compoundSuccessPanel, Axis.Y, 1, 0.05f));
        foreach (var (before, after) in mainData.Zip(compountDate))
            compoundSuccessItem.Make(successItemParent).Get<QuickCompoundSuccessItem>()!.Init(before, after);
    }

    /// <summary>A group too small for two merges is offered whole, so that its best piece can be kept; a larger one is cut into threes.</summary>
    private static IEnumerable<List<EquipData>> Proposals(List<EquipData> group) {
        if (group.Count < 2 * EquipManager.MergeCount) return [group];
        return group.Chunk(EquipManager.MergeCount)
            .Where(static chunk => chunk.Length == EquipManager.MergeCount)
            .Select(static chunk => chunk.ToList());
    }

    private void Merge(List<QuickCompoundItem> rows) {
        var triples = rows.ConvertAll(static row => row.Compound());
        EquipManager.instance.CompoundEquipList(triples);
        var refund = EquipManager.instance.EquipRestitution([.. triples.SelectMany(static triple => triple.Skip(1))], haveRecovery: false);
        equipCompound.Init();
        CompountSuccess(triples.ConvertAll(static triple => triple[0]), rows.ConvertAll(static row => row.Expected!), refund);
    }
}
