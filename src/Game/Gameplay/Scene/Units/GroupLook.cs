using KX;
using VL2.Database.EnergySkills.Modificators;
using VL2.Gameplay.Modules;
using VL2.Gameplay.Modules.Gameplay;
using VL2.Gameplay.Modules.Units;

namespace VL2.Gameplay.Scene.Units;

/// <summary>The opacity, scale and offset that a skill gives to the units of a group.</summary>
/// <param name="shift">The offset from the units' position.</param>
internal readonly record struct GroupLook(float alpha = 1, float scale = 1, Vector2 shift = default)
{
    /// <param name="isFriend">Whether the group is shown as its own side sees it.</param>
    /// <param name="isWatched">Whether the unit to draw is in the range of an enemy tower.</param>
    public static GroupLook Find(UnitGroup group, bool isFriend, bool isWatched = false) => group.shape switch
    {
        PointsIllusionUnits illusion when isFriend => Flicker(illusion.minAlpha, illusion.maxAlpha, illusion.blinkPeriod, group),
        PointsIllusionUnits illusion when isWatched => Flicker(illusion.minWatchedAlpha, illusion.maxWatchedAlpha, illusion.blinkPeriod, group),
        IAppearingArmy army when group.values.stunDuration > 0 => Rise(army.rise, 1 - group.values.stunDuration / army.rise.duration),
        PointsPanic panic => new(scale: panic.spawnedUnitScale),
        _ => new(1),
    };

    private static GroupLook Flicker(float minAlpha, float maxAlpha, float period, UnitGroup group)
        => new(float.Lerp(minAlpha, maxAlpha, 0.5f + 0.5f * MathF.Sin(group.battle.clock.shownTime / period * MathF.Tau)));

    private static GroupLook Rise(in RiseAnimation rise, float progress)
        => new(rise.alpha?.Evaluate(progress) ?? 1, rise.scale?.Evaluate(progress) ?? 1,
            new(rise.side?.Evaluate(progress) ?? 0, rise.height?.Evaluate(progress) ?? 0));
}

/// <summary>Determines which illusory units are in the range of an enemy tower. Towers reveal them to everybody.</summary>
internal sealed class RevealedIllusions(Battle battle)
{
    /// <summary>The ranges of all towers, calculated only in frames that need them.</summary>
    private readonly List<(Player owner, Ellipse range)> towers = [];
    private bool isFresh;

    public void BeginFrame() => isFresh = false;

    public bool SeesThrough(Unit unit, UnitGroup group)
    {
        if (!group.isFake) return false;
        if (!isFresh) FindTowers();
        foreach (var (owner, range) in towers)
            if (range.Contains(unit.position) && !battle.players.InAlliance(owner, group.owner)) return true;
        return false;
    }

    private void FindTowers()
    {
        isFresh = true;
        towers.Clear();
        foreach (var point in battle.gameplay.points)
            if (point.type == PointInfo.Type.Tower) Add(point.towerModule);
        foreach (var flying in battle.skills.FindEffects<PositionFlyingTower.Modificator>()) Add(flying);
    }

    private void Add(ITowerModule tower) => towers.Add((tower.owner, tower.range));
}
