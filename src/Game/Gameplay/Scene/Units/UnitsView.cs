using KX;
using Stage.Drawing;
using Stage.Scene;
using VL2.Database;
using VL2.Database.EnergySkills.Modificators;
using VL2.Database.Managers;
using VL2.Gameplay.Modules;
using VL2.Gameplay.Modules.Units;
using VL2.Gameplay.Scene.Effects;
using VL2.Views;
using VL2.Views.Ground;
using static VL2.Database.UnitInfoAnimated;

namespace VL2.Gameplay.Scene.Units;

/// <summary>Draws all marching units, interpolated between the last two ticks, and the bodies of dead ones.</summary>
public sealed class UnitsView(GameplayComponent root) : Node
{
    /// <summary>Seconds in which a body sinks in water.</summary>
    private const float SinkingTime = 0.7f;

    /// <summary>Units that are fainter than this aren't drawn.</summary>
    private const float MinAlpha = 0.02f;

    /// <summary>The maximum scale at which units are drawn, because an army of giants would cover the battle and take long to draw.</summary>
    private const float LargestScale = 4;

    /// <summary>The visibility of a hidden unit for its own side.</summary>
    private const float FaintAlpha = 0.45f;

    /// <summary>The height of a soldier's body as a part of the picture's height. It determines the length of the long shadow.</summary>
    private const float BodyHeight = 0.75f;

    private readonly SpriteBatch shadows = root.layers.flat.Add(new SpriteBatch());
    private readonly SpriteBatch bodies = root.layers.flat.Add(new SpriteBatch());
    private readonly Picture shadow = root.pictures.Get("effect/shadow");
    private readonly Picture longShadow = root.pictures.Get("effect/long-shadow");
    private readonly Picture flash = root.pictures.Get("effect/clash");
    private readonly Picture brokenBlade = root.pictures.Get("effect/broken-blade");
    private readonly Picture ripple = root.pictures.Get("effect/ripple");
    private readonly UnitSkillEffects skillEffects = new(root);
    private readonly GroupEmblems emblems = new(root);
    private readonly RevealedIllusions revealedIllusions = new(root.battle);
    private readonly HiddenUnitFading fading = new();
    private readonly DeepWaterMask water = new(root.camera.ground.scenery);
    private readonly Func<UnitInfo, UnitLook> getLook
        = MemorizeTool.Create<UnitInfo, UnitLook>(unit => new(root.pictures, unit, root.battle.parameters.units.unitSize));
    private readonly Func<UnitInfoFlying, FlyingLook> getFlyingLook
        = MemorizeTool.Create<UnitInfoFlying, FlyingLook>(skin => new(root.pictures, skin));
    private readonly UnitInfo? skeleton = DatabaseManager.GetSource(data => data.gameplayDatabaseMap.skeletonUnit);
    private readonly UnitInfo? illusion = DatabaseManager.GetSource(data => data.gameplayDatabaseMap.illusionUnit);

    private Player[]? neighbours;

    /// <summary>The long shadows of a low sun; null on maps without them.</summary>
    private LongShadows? sun;

    /// <summary>The look of a player's soldiers with the chosen skins.</summary>
    internal Func<Player, UnitLook> getSoldier => field ??= MemorizeTool.Create<Player, UnitLook>(player => getLook(player.GetSoldier()));

    /// <summary>The look of a group's units.</summary>
    /// <param name="isFriend">Whether the group is shown as its own side sees it.</param>
    private readonly record struct GroupAppearance(UnitLook look, FlyingLook? flying, GroupLook group, Color owner, bool isFriend);

    protected override void LateUpdate(float elapsed)
    {
        shadows.Clear();
        bodies.Clear();
        skillEffects.Clear();
        emblems.Clear();
        root.layers.standing.Clear();
        revealedIllusions.BeginFrame();
        fading.BeginFrame(elapsed);
        sun = root.battle.GetModule<ShadowsModule>()?.shadows;
        foreach (var group in root.battle.units.groups) Show(group);
        Preload();
    }

    /// <summary>Loads the pictures of units in advance, one per frame. Players with a building close to the centre of the view come first.</summary>
    private void Preload()
    {
        neighbours ??= [.. root.battle.players.players.OrderBy(player => root.points.Where(point => point.info.owner == player)
            .Select(point => Vector2.Distance(point.info.position, root.camera.center)).DefaultIfEmpty(float.MaxValue).Min())];
        foreach (var player in neighbours)
            if (getSoldier(player).Preload()) return;
    }

    private void Show(UnitGroup group)
    {
        var owner = group.owner;
        var color = owner.race.GetColors(owner.info).unitColor;
        var isFriend = root.battle.players.InAllianceWithAnyLocalPlayer(owner, includeSpectators: true);
        var groupAppearance = new GroupAppearance(FindLook(group, isFriend), FindFlyingLook(group), GroupLook.Find(group, isFriend), color, isFriend);
        var storms = !root.battle.players.InAlliance(owner, group.toPoint.owner);
        foreach (var unit in group.units)
        {
            if (!root.perception.IsVisible(unit.values.position)) continue;
            if (unit.values.isDead) Fall(groupAppearance.look, color, unit);
            else if (!isFriend && revealedIllusions.SeesThrough(unit, group))
                March(unit, UnitAnimationChoice.Find(unit, group, storms), SeeThrough(groupAppearance, group));
            else March(unit, UnitAnimationChoice.Find(unit, group, storms), groupAppearance);
        }
    }

    /// <summary>The look of an illusory unit in the range of an enemy tower, where everybody recognises it as an illusion.</summary>
    private GroupAppearance SeeThrough(in GroupAppearance groupAppearance, UnitGroup group)
        => groupAppearance with { look = FindLook(group, isFriend: true), group = GroupLook.Find(group, groupAppearance.isFriend, isWatched: true) };

    private UnitLook FindLook(UnitGroup group, bool isFriend)
    {
        var special = group.isFake && isFriend ? illusion : group.shape switch
        {
            PointsFreezeWave { skin: { } skin } => skin,
            PointsSkeletonArmy { skin: { } skin } => skin,
            _ => group.HasFlag(UnitGroup.GroupFlags.IsSkeleton) ? skeleton : null,
        };
        return special != null ? getLook(special) : getSoldier(group.owner);
    }

    private FlyingLook? FindFlyingLook(UnitGroup group)
        => group.route.isFlying && group.shape is PointsFlyingUnits { skin: { } skin } ? getFlyingLook(skin) : null;

    private void March(Unit unit, AnimationClipType doing, in GroupAppearance groupAppearance)
    {
        ref var values = ref unit.values;
        var (position, presence) = DisplayedUnitPosition.Find(unit, root.battle.clock.tickProgress);
        presence *= groupAppearance.group.alpha * (unit.hold.controller?.CalculateAlpha(values) ?? 1);
        var bySkill = fading.Follow(unit, float.Lerp(1, groupAppearance.isFriend ? FaintAlpha : 0, unit.visibility.invisibility));
        var alpha = presence * bySkill * FindAlphaInGrass(unit, groupAppearance.isFriend);
        if (alpha < MinAlpha) return;
        fading.Remember(unit, bySkill);
        var ground = position - new Vector2(0, unit.height);
        var pose = groupAppearance.look.movements.ApplyAnimation(values.animation, values.animationOrientation);
        Cast(ground, pose.shadowSize, alpha, groupAppearance.flying?.shadow);
        var scale = float.Clamp(groupAppearance.group.scale * values.scaleFactor, 0, LargestScale);
        if (sun?.GetShadow(longShadow, ground, BodyHeight * scale * root.battle.parameters.units.unitSize) is { } cast)
            Show(shadows, cast, 0, alpha * cast.color.a, cast.color);
        var body = Find(groupAppearance.look, doing, values);
        body = body with
        {
            position = body.position * scale + position + new Vector2(pose.offsetX, pose.offsetY) + groupAppearance.group.shift,
            scale = body.scale * scale,
            angle = (pose.angle + (unit.hold.controller?.GetAngle(values) ?? 0)) * (180 / MathF.PI) + FindTremble(values.freezeTimer),
            owner = groupAppearance.owner,
            depth = ground.y,
        };
        var color = skillEffects.FindBodyColor(unit);
        if (color != Color.white) body.owner = Color.white;
        Show(root.layers.standing, body, body.depth, alpha, color);
        if (groupAppearance.flying?.GetCarrierFrame(body, values.animationOrientation, root.battle.clock.shownTime, values.uniqueId) is { } wings)
            Show(root.layers.standing, wings, wings.depth, alpha);
        emblems.ShowOver(unit.group, position, alpha);
        skillEffects.Show(unit, ground, body with { position = position }, groupAppearance.isFriend ? presence : alpha);
        if (values.animation.upgrading) Hold(body, flash, 2 * (1 - values.animation.animationTimer), 1);
        else if (values.animation.downgradeTimer > 0)
            Hold(body, brokenBlade, 1, alpha * values.animation.downgradeTimer / unit.owner.race.unit.holdDowngradeSpriteDuration);
    }

    private Quad Find(UnitLook look, AnimationClipType doing, in Unit.Values unit)
    {
        var (orientation, weapon) = (unit.animationOrientation, unit.animation.weapon);
        return doing is AnimationClipType.Idle or AnimationClipType.Attack
            ? look.GetStandingFrame(orientation, root.battle.clock.shownTime, unit.uniqueId, weapon, isFighting: doing == AnimationClipType.Attack)
            : look.GetMarchingFrame(
                orientation, unit.animation.animationTimer, -unit.spawnTickOffsetRandom, weapon, isDucked: doing == AnimationClipType.Crawl);
    }

    /// <summary>The opacity of a unit in tall grass, which hides it from enemies. Its own side still sees it faintly.</summary>
    private float FindAlphaInGrass(Unit unit, bool isFriend)
        => float.Lerp(1, isFriend ? root.battle.grassConfig.invisibilityInfo.alphaValue : 0, unit.values.grassAlpha);

    /// <summary>The angle of a frozen unit in degrees: in its last second in the ice it shakes, more and more.</summary>
    private static float FindTremble(float frozenFor) => frozenFor is > 0 and < 1 ? (1 - frozenFor) * 15 * MathF.Sin(frozenFor * 70) : 0;

    /// <summary>Draws a sign in a unit's hand when its weapon becomes better or worse.</summary>
    private void Hold(in Quad unit, Picture sign, float size, float alpha)
        => Show(root.layers.standing,
            new() { picture = sign, position = unit.position + new Vector2(unit.scale.x * 18, 12), scale = new(size, size) }, unit.depth, alpha);

    /// <summary>Draws a body: it flies from where the unit died, lies on the ground for a while and fades. In water it sinks.</summary>
    private void Fall(UnitLook look, Color owner, Unit unit)
    {
        ref var values = ref unit.values;
        ref var flight = ref values.deadBody;
        var time = root.battle.clock.GetTimeSince(values.deadTick);
        var progress = float.Clamp(time * flight.moveDeadBodySpeed, 0, 1);
        var ground = DisplayedUnitPosition.Find(unit, 1).position + (flight.moveDeadBodyKillTargetPoint - values.position) * progress;
        var height = root.battle.parameters.units.killBombArc!.Evaluate(progress) * flight.killBombMultiplier;
        var sunk = progress == 1 && water.Contains(ground) ? float.Min(1, (time - 1 / flight.moveDeadBodySpeed) / SinkingTime) : 0;
        var alpha = float.Clamp(values.invisibleTimer, 0, 1) * (1 - sunk);
        if (sunk > 0) Show(shadows, new() { picture = ripple, position = ground, scale = Vector2.one * (1 + sunk) }, 0, alpha);
        else Cast(ground, 1, alpha);
        var body = look.GetFallingFrame(time, toRight: flight.moveDeadBodyKillTargetPoint.x > values.position.x, values.deadTick);
        Show(bodies, body with { position = body.position + ground + new Vector2(0, height), owner = owner }, ground.y, alpha);
    }

    private static void Show(SpriteBatch land, in Quad quad, float depth, float alpha) => Show(land, quad, depth, alpha, Color.white);

    private static void Show(SpriteBatch land, in Quad quad, float depth, float alpha, Color color)
        => land.Add(quad with { depth = depth, color = color.WithAlpha(alpha) });

    private void Cast(Vector2 ground, float size, float alpha, Picture? other = null)
        => Show(shadows, new() { picture = other ?? shadow, position = ground, scale = new(size, size) }, 0, alpha);
}
