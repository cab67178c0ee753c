using VL2.Database.EnergySkills.Modificators;
using VL2.Gameplay.Modules.Units;

namespace VL2.Gameplay.Scene.Units;

/// <summary>How all units of a group are drawn when a skill has made the group.</summary>
/// <param name="height">Above where they stand.</param>
internal readonly record struct GroupLook(float alpha = 1, float scale = 1, float height = 0)
{
    /// <param name="isFriend">For somebody on the side of the group.</param>
    /// <param name="isWatched">By a tower of somebody else.</param>
    public static GroupLook Find(UnitGroup group, bool isFriend, bool isWatched = false) => group.shape switch
    {
        PointsIllusionUnits illusion when isFriend => Flicker(illusion.minAlpha, illusion.maxAlpha, illusion.blinkPeriod, group),
        PointsIllusionUnits illusion when isWatched => Flicker(illusion.minWatchedAlpha, illusion.maxWatchedAlpha, illusion.blinkPeriod, group),
        IArisingArmy army when group.values.stunDuration > 0 => Rise(army.rise, 1 - group.values.stunDuration / army.rise.duration),
        PointsPanic panic => new(scale: panic.spawnedUnitScale),
        _ => new(1),
    };

    private static GroupLook Flicker(float minAlpha, float maxAlpha, float period, UnitGroup group)
        => new(float.Lerp(minAlpha, maxAlpha, 0.5f + 0.5f * MathF.Sin(group.battle.clock.shownTime / period * MathF.Tau)));

    private static GroupLook Rise(in ArmyRise rise, float progress)
        => new(rise.alpha?.Evaluate(progress) ?? 1, rise.scale?.Evaluate(progress) ?? 1, rise.height?.Evaluate(progress) ?? 0);
}
