using static Lanternwood.Game.SkillsAndProps;

namespace Lanternwood.Game;

// Contacts, its target, and the choice of tiles.
partial class CharacterEnemy {
    private const float ReboundForce = -3000 * 15, ElasticForce = 6000 * 4, BarAboveWalkers = 1, BarAboveFliers = 1.4f;

    /// <summary>It met the hero before it was seen, and hurts him only now if he still stands there.</summary>
    private bool isTouchDue;

    /// <summary>The hero it fights.</summary>
    public CharacterPlayer? TargetPlayer {
        get {
            if (!targetPlayer.Alive()) FindPlayer();
            return targetPlayer.OrNone();
        }
        set => targetPlayer = value;
    }

    public void FindPlayer() {
        targetPlayer = GameManager.instance.player;
        if (Node.AllInScene<CharacterPlayer>() is [.., var last]) targetPlayer = last;
    }

    private static bool IsHeroElastic => Has(Skill_Type.ELASTIC_BODY) || Has(Skill_Type.NOT_TOUCH_ME);

    protected override void OnContactBegin(in Contact contact) {
        var other = contact.Node;
        var hit = new DamageInfo(damageValueInfo.baseValue, this).RollAs(DamageSource.Collision);
        hit.damageValue = hit.damage;
        if (isSprint && other.Tag != "Enemy" && other.Get<BulletBase>() is null) {
            hit = GetDamage().RollAs(DamageSource.Collision);
            if (currentSkillId > 0 && !isInAtkCatapultSprint) {
                Stop();
                AtkEnd();
                rig.Stop();
                BeatBack(Node.Forward * ReboundForce);
            }
        }
        if (other.Tag == "Player") {
            rig.Stop();
            isTouchDue = IsUnseen;
            if (!isFixed && !isTouchDue) other.Get<CharacterPlayer>()?.TakeDamage(hit);
            if (IsHeroElastic) BeatBack(Space.Normalize(Node.Position - other.Position) * ElasticForce);
        }
        BounceOff(contact);
    }

    protected override void OnContactStay(in Contact contact) {
        if (isTouchDue && !IsUnseen && contact.Node.Tag == "Player") OnContactBegin(contact);
        else BounceOff(contact);
    }

    protected override void OnContactEnd(in Contact contact) {
        if (contact.Node.Tag != "Player" || !IsHeroElastic) rig.Stop();
    }

    /// <summary>Whoever runs straight ahead turns at walls, barriers and water.</summary>
    private void BounceOff(in Contact contact) {
        var other = contact.Node;
        if (other.Layer is not (BattleLayers.Brrier or BattleLayers.Water) && other.Tag != "Wall") return;
        if (currentMoveId < 0 || currentMoveId >= moves.Count || ExTools.HasMethod(moves[currentMoveId], nameof(LinearMove)) is null) return;
        if (Space.Angle(Node.Forward, contact.Normal) >= 90) Node.Forward = Space.Reflect(Node.Forward, contact.Normal);
    }

    /// <summary>A place anywhere in the room that it could go to.</summary>
    public Vector3 FindPathByFloor(EnemyMove_Type? posType = null) {
        var room = LevelFloor.instance;
        if (TileAt(Node.Position) is not { } tile) return Vector3.Zero;
        floors.Clear();
        floors.AddRange(room.GetFloorAround(tile, room.rowCount));
        if ((posType ?? this.posType) != EnemyMove_Type.Ground)
            return room.GetPosByValue(Rng.Game.Below(0, room.floorArr.GetLength(0)), Rng.Game.Below(0, room.floorArr.GetLength(1)));
        return ExTools.Random(floors)?.Center ?? Vector3.Zero;
    }

    internal Floor? HeroTile => TargetPlayer is { } hero ? TileAt(hero.Node.Position) : null;

    /// <summary>The tile under a place; for one outside the room, the nearest.</summary>
    private static Floor? TileAt(Vector3 place) {
        var room = LevelFloor.instance;
        if (room.GetFloorByPos(place) is { } tile) return tile;
        const float side = LevelFloor.TileWidth * (LevelFloor.Columns / 2);
        return room.GetFloorByPos(new(Math.Clamp(place.X, -side, side), 0,
            Math.Clamp(place.Z, 0, Math.Max(0, room.rowCount - 1) * LevelFloor.TileDepth)));
    }

    private static Vector3 OffsetFrom(Node node, float forward, float right) => node.Position + node.Forward * forward + node.Right * right;

    public override void RefreshModelInfo() {
        base.RefreshModelInfo();
        if (data is null) return;
        bool walks = data.moveType == EnemyMove_Type.Ground;
        if (walks) modelInfo.head.Y += BarAboveWalkers;
        // Fliers lean back, so the bar would cover their face.
        if (hpBarBind.Alive()) hpBarBind.Node.LocalPosition = modelInfo.head + new Vector3(0, walks ? 0 : BarAboveFliers, 0);
    }
}
