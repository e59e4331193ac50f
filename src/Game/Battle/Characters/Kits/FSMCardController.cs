namespace Lanternwood.Game;

/// <summary>The bar of cards above Elsa. It turns through her cards while she is charged; her next attack releases the one in front.</summary>
public sealed class FSMCardController : Component, ISteady {
    /// <summary>Seconds between two changes.</summary>
    [Authored] public float changeSpacing = 0.5f;
    [Authored] public Sprite? lastCard, curCard, nextCard, nextNextCard;

    /// <summary>Places in <see cref="selectCardsList"/> that the four slots show.</summary>
    public int lastStatusIndex, curStatusIndex, nextStatusIndex, nextNextStatusIndex;
    public Dictionary<FSMCardsStatus, Picture?> imgDic = [];
    /// <summary>Her cards, in the order she got them.</summary>
    public List<FSMCardsStatus> selectCardsList = [];
    /// <summary>Seconds since the last change, and the time of the next.</summary>
    public float showTimer, nextStatusTimePot;
    public FSMPlayerController? FSM;
    public Animator? anim;

    protected override void OnCreated() {
        anim = Get<Animator>();
        foreach (var card in Enum.GetValues<FSMCardsStatus>()) imgDic[card] = Pictures.Load($"UIIcon/SkillItem/{card}");
    }

    protected override void OnStart() => FSM = Node.GetAbove<FSMPlayerController>();

    protected override void OnFrame() {
        if (FSM?.curStatus is not (FSMStatus.Idle or FSMStatus.Move)) return;
        if (showTimer >= nextStatusTimePot) ChangeStatus(playChangeAnim: true);
        else showTimer += Time.Delta;
    }

    protected override void OnLate() {
        if (Camera.Main is { } camera) Node.Rotation = camera.Node.Rotation;
    }

    public FSMCardsStatus GetCurCard() => selectCardsList.ElementAtOrDefault(curStatusIndex);

    public void AddSelectCard(FSMCardsStatus status) {
        if (!selectCardsList.Contains(status)) selectCardsList.Add(status);
        RefreshCards();
    }

    /// <summary>For a card whose skill was taken away. The bar starts again at its first card.</summary>
    public void RemoveSelectCard(FSMCardsStatus status) {
        selectCardsList.Remove(status);
        (lastStatusIndex, curStatusIndex, nextStatusIndex, nextNextStatusIndex) = (0, 0, 0, 0);
        RefreshCards();
    }

    public void RefreshCards() {
        if (selectCardsList.Count == 0) return;
        lastCard?.Picture = Face(lastStatusIndex);
        curCard?.Picture = Face(curStatusIndex);
        nextCard?.Picture = Face(nextStatusIndex);
        nextNextCard?.Picture = Face(nextNextStatusIndex);
        anim?.Play("Idle");
    }

    private Picture? Face(int index) => imgDic.GetValueOrDefault(selectCardsList[index]);

    /// <summary>Brings the next card to the front.</summary>
    public void ChangeStatus(bool playChangeAnim) {
        RefreshChangeTime();
        if (selectCardsList.Count == 0) return;
        lastStatusIndex = curStatusIndex;
        curStatusIndex = nextStatusIndex;
        nextStatusIndex = (curStatusIndex + 1) % selectCardsList.Count;
        nextNextStatusIndex = (nextStatusIndex + 1) % selectCardsList.Count;
        RefreshCards();
        if (!playChangeAnim) return;
        MusicManager.PlaySoundA("Sound/elsa_card");
        anim?.Play("ChangeCard", start: 0);
    }

    public void RefreshChangeTime() {
        showTimer = 0;
        nextStatusTimePot = changeSpacing;
    }

    /// <summary>Elsa is charged. The column "extra" of her row says whether the bar starts one card further each time.</summary>
    public void Show() {
        MusicManager.PlaySoundA("Sound/elsa_magic_ready");
        Node.Active = true;
        if (RoleDataInfo.Of(PlayerRole.Elsa)?.extra == 1) ChangeStatus(playChangeAnim: false);
        else RefreshChangeTime();
        RefreshCards();
    }

    /// <summary>The card in front flares up, and the bar hides.</summary>
    public void Release() {
        if (curCard?.Picture is { } face) {
            var effect = ParticleManager.PlayParticle("ReleaseCard", curCard.Node.Position, Node.Rotation);
            effect?.Find("card")?.Get<Particles>()?.Looks = [face];
        }
        Node.Active = false;
    }
}
