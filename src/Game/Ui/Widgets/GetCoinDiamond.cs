namespace Lanternwood.Game;

/// <summary>What the player got bursts out and flies to its counter, one child a piece.</summary>
public sealed class GetCoinDiamond : Component {
    private const float Stagger = 0.03f, FlyTime = 0.8f;
    private const int Scatter = 100;

    protected override void OnStart() => Node.LocalScale = Vector3.One;

    public void Init(ResourceType type, int num) {
        if (Target(type) is not { } target) {
            ObjectPool.GetInstance().RecycleObj(Node);
            return;
        }
        var icon = Icon(type);
        for (int i = 0; i < Node.Children.Count; i++) {
            var child = Node.Children[i];
            child.Active = i < num;
            if (i < num) Fly(child, icon, target, i * Stagger);
        }
        MusicManager.PlaySound("Sound/sound_count_coin");
        Tween.Sequence(this).Unscaled().Wait(0.4f).Wait(Node.Children.Count * Stagger + 0.7f).OnKill(() => {
            if (Node.Alive()) ObjectPool.GetInstance().RecycleObj(Node);
        });
    }

    private void Fly(Node child, Picture? icon, Vector3 target, float delay) {
        child.Get<Image>()!.Picture = icon;
        child.Position = Node.Position + new Vector3(Rng.Looks.Below(-Scatter, Scatter), Rng.Looks.Below(-Scatter, Scatter), 0);
        child.LocalScale = Vector3.Zero;
        Tween.Sequence(Node).Unscaled()
            .Append(Tween.Scale(child, 0.8f, 0.12f))
            .Wait(delay)
            .Append(Tween.Position(child, target, delay + FlyTime).Ease(Ease.InCubic))
            .Insert(delay + 0.12f, Tween.Scale(child, 0.45f, delay + FlyTime))
            .OnComplete(() => child.Active = false);
    }

    /// <summary>The counter of the running scene; none where there are no counters.</summary>
    private static Vector3? Target(ResourceType type) => Scenes.Active switch {
        "SampleScene" => MainGamePanel.instance?.coinImg?.Node.Position,
        "MainScene" => MainUI.instance?.CounterOf(type).Position,
        _ => null,
    };

    private static Picture? Icon(ResourceType type) => type switch {
        ResourceType.Coin => Pictures.Load("UIIcon/Item/Scroll/g_icon_coin"),
        ResourceType.Diamond => Pictures.Load("UIIcon/Item/Scroll/g_icon_diamond"),
        ResourceType.Energy => Pictures.Load("UIIcon/Item/Scroll/g_icon_power"),
        _ when Enum.IsDefined((ItemType)type) => UserDataManager.instance.GetItemInfo((ItemType)type).icon,
        _ => null,
    };
}
