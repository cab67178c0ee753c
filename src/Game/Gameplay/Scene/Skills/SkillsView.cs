using KX;
using Stage.Scene;
using VL2.Database.EnergySkills.Modificators;
using VL2.Database.Managers;
using VL2.Database.Skills;
using VL2.Gameplay.HUD;
using VL2.Gameplay.Modules.Environment;
using VL2.Gameplay.Modules.Gameplay;
using VL2.Gameplay.Modules.Units;
using VL2.Gameplay.Scene.Units;
using VL2.Views;
using static VL2.Database.EnergySkills.Modificators.SkillModificatorInfoBase;

namespace VL2.Gameplay.Scene.Skills;

/// <summary>Shows the visual effects of skills. In each frame it reads from the state of the match which effects are active, and where.</summary>
internal sealed class SkillsView(GameplayComponent root) : Node
{
    /// <summary>The phase difference between neighbouring parts of a wavy line of effects, such as a hedge.</summary>
    private const float Winding = 2.2f;

    /// <summary>The maximum number of steps from one end of a line of effects to the other.</summary>
    private const int MaxParts = 100;

    private readonly ShownEffects shown = new(root, root.layers.above);
    private readonly SkillSounds sounds = new(root);
    private readonly CastIcons castIcons = new(root);
    private readonly EffectIcons lasting = new(root);
    private readonly UnitsHitByEffects unitsHit = new();
    private readonly SkillSkins skillSkins = new(root.battle);
    private readonly SkinEffectsView skins = new(root);
    private readonly SkillVisualEffect? aura = DatabaseManager.GetSource(data => data.gameplayDatabaseMap.pointAura);

    /// <summary>Runs after <see cref="UnitsView"/>, which clears the layer that upright effects share with the units.</summary>
    protected override void LateUpdate(float elapsed)
    {
        unitsHit.BeginFrame();
        foreach (var item in root.battle.skills.items)
            foreach (var element in item.elements)
                foreach (var effect in element.modificators)
                    if (!effect.values.isDeactivated) Follow(effect);
        foreach (var group in root.battle.units.groups)
            if (group.shape is { } maker && FindLooks(maker, group.owner)?.armyEffect is { } look) FollowArmy(group, look);
        foreach (var thing in root.battle.environment.skillObjects.GetSkillObjects()) Follow(thing);
        shown.Paint();
        skins.Update();
        sounds.Update();
        castIcons.Update(elapsed);
        lasting.Update(elapsed);
    }

    /// <summary>The visual effects for the players at this machine, or null. Allies and enemies can see different ones.</summary>
    private VisualEffects? FindLooks(SkillModificatorInfoBase effect, Player owner)
    {
        foreach (var looks in skillSkins.Get(effect, owner))
            if (root.battle.players.IsShownHere(looks.visibleFilter, owner)) return looks;
        return null;
    }

    private void Follow(ModificatorBase effect)
    {
        var looks = FindLooks(effect.infoBase, effect.owner);
        var id = effect.values.uniqueId;
        var color = FindColor(effect.owner);
        var start = root.battle.time.GetTickTime(effect.skillElement.values.creationTick);
        if (looks?.rangeEffect is { } area) ShowArea(effect, area, start);
        if (looks?.movingEffect is { } moving && effect.FindMovingPlace(root.battle.clock.tickProgress) is { } position)
            shown.Show(new(id, moving), position, 0, color);
        if (looks?.spanEffects.Length > 0 && effect.FindSpan() is var (from, to)) ShowSpan(id, looks, from, to, color);
        if (looks?.hudEffect is { } everywhere) shown.Show(new(id, everywhere), root.camera.center, root.camera.view.width / 2, color, start);
        if (effect is PointsModificatorBase lying) FollowPoints(lying, looks, start);
        else if (effect is PlayersModificatorBase personal && looks != null) FollowPlayers(personal, looks, start);
        else if (effect is UnitsModificatorBase { values.isUsed: true } army && looks?.everyObjectEffect is { } touch)
            ShowTouched(army, touch);
    }

    private void ShowSpan(int effect, VisualEffects looks, Vector2 from, Vector2 to, Color color)
    {
        var parts = int.Clamp((int)MathF.Round(Vector2.Distance(from, to) / looks.spanStep), 1, MaxParts);
        var aside = new Vector2(from.y - to.y, to.x - from.x).normalized * looks.spanSway;
        var grown = looks.spanPause > 0 ? (int)(shown.GetAge(FindKey(0)) / looks.spanPause) : parts;
        for (var i = 0; i <= int.Min(grown, parts); i++)
            shown.Show(FindKey(i), Vector2.Lerp(from, to, (float)i / parts) + aside * MathF.Sin(Winding * i), 0, color);

        ShownEffects.Key FindKey(int part) => new(effect, looks.spanEffects[part % looks.spanEffects.Length], part: part);
    }

    private void ShowTouched(UnitsModificatorBase effect, SkillVisualEffect touch)
    {
        var id = effect.values.uniqueId;
        if (effect.infoBase is IUnitController controller) ShowHeld(controller, new(id, touch), effect.owner);
        else
            foreach (var unit in unitsHit.Get(effect))
                if (root.battle.units.GetUnitById(unit) is { values.isDead: false } living)
                    ShowAt(living, new(id, touch, unit: unit), effect.owner);
        foreach (var target in effect.FindPoints())
            if (target is PointInfo point) shown.Show(new(id, touch, point.index), point.position, 0, FindColor(effect.owner));
    }

    /// <summary>Shows an effect at all units that a skill is holding. The skill's target filter can't find these units.</summary>
    private void ShowHeld(IUnitController controller, in ShownEffects.Key key, Player owner)
    {
        foreach (var group in root.battle.units.groups)
            foreach (var unit in group.units)
                if (!unit.values.isDead && unit.hold.controller == controller) ShowAt(unit, key with { unit = unit.id }, owner);
    }

    private void ShowArea(ModificatorBase effect, SkillVisualEffect area, float start)
    {
        ref var element = ref effect.skillElement.values;
        var position = Vector2.Lerp(element.prevPosition, element.position, root.battle.clock.tickProgress);
        var range = FindRange(effect);
        shown.Show(new(effect.values.uniqueId, area), position, range, FindColor(effect.owner), start);
        if (area.fow > 0) root.battle.GetModule<Modules.FogOfWar.Module>()?.Reveal(effect.owner, position, area.fow * area.GetScale(range));
    }

    private void FollowPoints(PointsModificatorBase effect, VisualEffects? looks, float start)
    {
        foreach (var point in effect.points)
        {
            if (aura != null && effect.FindAura(point) is { } glow)
                shown.Show(new(effect.values.uniqueId, aura, point.index), point.position, 0, glow, start);
            if (looks != null) ShowAt(point, effect, looks, start);
        }
    }

    /// <summary>
    /// Shows an effect on players at the buildings concerned. If the effect was attached to a building later, it begins there at that moment.
    /// </summary>
    private void FollowPlayers(PlayersModificatorBase effect, VisualEffects looks, float start)
    {
        foreach (var point in effect.FindShownPoints()) ShowAt(point, effect, looks, effect.IsAppliedTo(point) ? null : start);
    }

    private void ShowAt(PointInfo point, ModificatorBase effect, VisualEffects looks, float? start)
    {
        var (id, color) = (effect.values.uniqueId, FindColor(effect.owner));
        var isAnswered = effect is PointsBarrier.Modificator { isWaitingForOrder: false }; // after the order, the wall itself is visible
        if (!isAnswered && looks.everyObjectEffect is { } mark) shown.Show(new(id, mark, point.index), point.position, 0, color, start);
        if (looks.everyObjectEffect?.progressCooldown == true) lasting.Show(effect.skillElement, point);
        if (looks.everyObjectRangeEffect is { } around) shown.Show(new(id, around, point.index), point.position, FindRange(effect), color, start);
        if (looks.countEffect is { } count && root.perception.IsVisible(point)) root.points[point.index].hud.countAnimation.Follow(count);
    }

    private void Follow(in SkillObject thing)
    {
        var owner = root.battle.players.GetByIndex(thing.owner)!;
        if (FindLooks(root.battle.skills.catalog.GetEffect(thing.effect), owner)?.skillObjectEffect is not { } look) return;
        var position = Vector2.Lerp(thing.prevPosition, thing.position, root.battle.clock.tickProgress);
        shown.Show(new(-thing.uniqueId, look), position, 0, FindColor(owner), root.battle.time.GetTickTime(thing.creationTick));
    }

    private void FollowArmy(UnitGroup group, SkillVisualEffect look)
    {
        foreach (var unit in group.units)
            if (!unit.values.isDead) ShowAt(unit, new(0, look, unit: unit.id), group.owner);
    }

    /// <summary>Shows an effect at a unit, unless the unit is hidden: the effect would reveal the position of an enemy.</summary>
    private void ShowAt(Unit unit, in ShownEffects.Key key, Player owner)
    {
        if (!root.perception.IsHidden(unit))
            shown.Show(key, DisplayedUnitPosition.Find(unit, root.battle.clock.tickProgress).position, 0, FindColor(owner));
    }

    private static Color FindColor(Player owner) => owner.info.GetPalette()!.flagColor;

    /// <summary>The range of an effect. An effect with its own filter can have another range than the rest of its skill.</summary>
    private float FindRange(ModificatorBase effect)
    {
        if (effect.infoBase.reach > 0) return effect.infoBase.reach;
        var (element, own) = (effect.skillElement, effect.infoBase.activeExecuteFilter);
        var filter = own?.startRange > 0 ? own : element.element.filter;
        return filter?.GetRange(float.Lerp(element.values.prevTime, element.values.time, root.battle.clock.tickProgress)) ?? 0;
    }
}

/// <summary>
/// Remembers which units each effect has hit. The state of the match doesn't store them, so they are searched for when the effect is first shown.
/// Later, other units may be in its range.
/// </summary>
internal sealed class UnitsHitByEffects
{
    /// <summary>
    /// The units that were hit, by effect. The tick is part of the key, since ids can be reused when late commands roll the match back.
    /// </summary>
    private Dictionary<(int effect, int tick), List<UnitId>> now = [], before = [];

    /// <summary>Forgets the effects that weren't requested in the last frame.</summary>
    public void BeginFrame()
    {
        (now, before) = (before, now);
        now.Clear();
    }

    public List<UnitId> Get(ModificatorBase effect)
    {
        var key = (effect.values.uniqueId, effect.skillElement.values.creationTick);
        return now[key] = before.TryGetValue(key, out var known) ? known : [.. Find(effect)];
    }

    private static IEnumerable<UnitId> Find(ModificatorBase effect)
        => (effect.infoBase.GetObjects(effect.skillElement.element, effect.skillElement.cast) ?? []).OfType<Unit>().Select(unit => unit.id);
}
