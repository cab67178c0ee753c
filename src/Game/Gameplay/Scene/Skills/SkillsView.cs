using System.Runtime.InteropServices;
using KX;
using Stage.Scene;
using VL2.Database;
using VL2.Database.EnergySkills.Modificators;
using VL2.Database.Managers;
using VL2.Database.Skills;
using VL2.Gameplay.Modules.Units;
using VL2.Gameplay.Scene.Units;
using VL2.UI.Gameplay.Gameplay;

namespace VL2.Gameplay.Scene.Skills;

/// <summary>
/// Shows what skills do, as their records describe it. In each frame it asks the state which effects are at work and where: a new one
/// begins to be seen, and one that is gone fades away, also when late commands have taken it back.
/// </summary>
public sealed class SkillsView(GameplayComponent root) : Node
{
    /// <summary>What began longer ago, while nobody saw it, isn't made up for.</summary>
    private const float LongestFrame = 0.5f;

    private readonly EffectPainter painter = new(root);
    private readonly SkillSounds sounds = new(root);
    private readonly TouchedUnits touched = new();
    private readonly SkillVisualEffect? aura = DatabaseManager.GetSource(data => data.gameplayDatabaseMap.pointAura);
    private readonly Dictionary<Key, Look> looks = [];
    private readonly List<Key> over = [];

    /// <summary>In seconds. It rests and goes back together with the match.</summary>
    private float now => root.battle.GetBattleTime() + root.battle.timeSinceTick;

    /// <param name="effect">The number of the effect, or one below 0 for what isn't any.</param>
    /// <param name="point">The building at which it is seen, if any.</param>
    public readonly record struct Key(int effect, SkillVisualEffect look, int point = -1, UnitId unit = default);

    private struct Look
    {
        public float start;
        public float? end;
        public float shownUntil;
        public Vector2 place;
        public float range;
        public Color color;
        public bool isWanted;
    }

    /// <summary>To be called in each frame for as long as something lasts; then it ends in its own way.</summary>
    /// <param name="range">0 for what always has the same size.</param>
    /// <param name="color">For what takes on the colour of an owner.</param>
    /// <param name="start">Now, unless it is known.</param>
    public void Show(in Key key, Vector2 place, float range, Color color, float? start = null)
    {
        ref var look = ref CollectionsMarshal.GetValueRefOrAddDefault(looks, key, out var isKnown);
        if (!isKnown) (look.start, look.shownUntil) = (start ?? now, -1);
        (look.place, look.range, look.color, look.isWanted, look.end) = (place, range, color, true, null);
    }

    /// <summary>After the units, which empty the land on which some effects stand.</summary>
    protected override void LateUpdate(float elapsed)
    {
        foreach (var item in root.battle.skills.items)
            foreach (var element in item.elements)
                foreach (var effect in element.modificators)
                    if (!effect.values.isDeactivated) Follow(effect);
        foreach (var group in root.battle.units.groups)
            if (group.shape is { } maker && FindLooks(maker, group.owner)?.armyEffect is { } look) ShowArmy(group, look);
        sounds.Update();
        painter.Clear();
        foreach (var key in looks.Keys) Paint(key, ref CollectionsMarshal.GetValueRefOrNullRef(looks, key));
        foreach (var key in over) looks.Remove(key);
        over.Clear();
    }

    /// <summary>The same effect can look different to friends and foes.</summary>
    private SkillModificatorInfoBase.VisualEffects? FindLooks(SkillModificatorInfoBase effect, Player owner)
        => Array.Find(effect.visualEffects, seen => root.IsFor(seen.visibleFilter, owner));

    private void Follow(ModificatorBase effect)
    {
        if (FindLooks(effect.infoBase, effect.owner) is { } seen) Follow(effect, seen);
        ShowAura(effect);
    }

    private void Follow(ModificatorBase effect, SkillModificatorInfoBase.VisualEffects seen)
    {
        var (id, place, range) = (effect.values.uniqueId, effect.skillElement.position, FindRange(effect));
        var (color, start) = (FindColor(effect.owner), FindStart(effect));
        if (seen.rangeEffect is { } area) Show(new(id, area), place, range, color, start);
        if (seen.hudEffect is { } everywhere) Show(new(id, everywhere), root.camera.center, root.camera.view.width / 2, color, start);
        foreach (var point in (effect as PointsModificatorBase)?.points ?? [])
        {
            if (seen.everyObjectEffect is { } mark) Show(new(id, mark, point.index), point.position, 0, color, start);
            if (seen.everyObjectRangeEffect is { } around) Show(new(id, around, point.index), point.position, range, color, start);
        }
        if (effect is UnitsModificatorBase { values.isUsed: true } && seen.everyObjectEffect is { } touch)
            foreach (var unit in touched.Get(effect))
                if (root.battle.units.GetUnitById(unit) is { values.isDead: false } living) ShowAt(living, new(id, touch, unit: unit), effect.owner);
    }

    private void ShowArmy(UnitGroup army, SkillVisualEffect look)
    {
        foreach (var unit in army.units)
            if (!unit.values.isDead) ShowAt(unit, new(0, look, unit: unit.id), army.owner);
    }

    private void ShowAt(Unit unit, in Key key, Player owner)
        => Show(key, UnitPlace.Find(unit, root.battle.tickProgress).position, 0, FindColor(owner));

    private static Color FindColor(Player owner) => owner.info.GetPalette()!.flagColor;

    /// <summary>Buildings glow in the colour that the effect gives them.</summary>
    private void ShowAura(ModificatorBase effect)
    {
        if (effect is not PointsModificatorBase { infoBase: SkillPointModificatorInfoBase { useAura: true } info } lying || aura == null) return;
        foreach (var point in lying.points) Show(new(effect.values.uniqueId, aura, point.index), point.position, 0, info.auraColor, FindStart(effect));
    }

    private float FindStart(ModificatorBase effect) => root.battle.GetTickTime(effect.skillElement.values.creationTick);

    /// <summary>An effect that chooses for itself can reach further than the rest of its skill, or less far.</summary>
    private static float FindRange(ModificatorBase effect)
        => effect.infoBase.activeExecuteFilter is { startRange: > 0 } own ? own.startRange : effect.skillElement.element.filter?.startRange ?? 0;

    private void Paint(in Key key, ref Look look)
    {
        if (!look.isWanted) look.end ??= now;
        look.isWanted = false;
        var (effect, time) = (key.look, now - look.start);
        var moment = new EffectMoment
        {
            place = look.place,
            size = effect.baseRangeForScale > 0 && look.range > 0 ? look.range / effect.baseRangeForScale : 1,
            owner = look.color,
            time = time,
            previousTime = float.Max(look.shownUntil, time - LongestFrame),
            end = (look.end ?? float.PositiveInfinity) - look.start,
        };
        if (time < 0 || moment.IsOver(effect)) over.Add(key);
        else if (root.IsVisible(look.place)) painter.Paint(effect, moment);
        look.shownUntil = float.Max(look.shownUntil, time);
    }
}
