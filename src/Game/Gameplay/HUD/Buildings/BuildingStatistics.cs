using KX.Content;
using VL2.Database;
using VL2.Gameplay.Modules.Gameplay;

namespace VL2.Gameplay.HUD;

/// <param name="unit">The text around the number; empty if the number alone is clear.</param>
internal readonly record struct Statistic(PictureId icon, float value, LocalizationKey unit = default)
{
    /// <summary>Whether the value is the normal defence of 100%.</summary>
    public bool isDefault => icon == "icon/shield" && value == WholePercent.Of(1);
}

/// <summary>The values of a building that players want to know.</summary>
internal static class BuildingStatistics
{
    /// <summary>The normal number of recruits per minute.</summary>
    public static float GetRecruitsPerMinute(BuildingParametersInfo village)
        => village.increaseTime > 0 ? MathF.Round(60 / village.increaseTime) : 0;

    /// <summary>
    /// The values to display for a building. All levels of a building type have the same kinds of values in the same order, so that two levels can be
    /// compared.
    /// </summary>
    public static Statistic[] Find(Player owner, BuildingParametersInfo building) => building.type switch
    {
        PointInfo.Type.Tower =>
        [
            new("icon/shield", WholePercent.Of(building.shieldCoefficient)),
            new("icon/range", MathF.Round(building.fireRange, 2)),
            new("icon/shots", MathF.Round(building.firePerSecond, 2)),
        ],
        // Only the number of forges counts, not their levels.
        PointInfo.Type.Smithy =>
        [
            new("icon/forge", owner.values.smithies.smithyCount),
            new("icon/sword", WholePercent.Of(owner.smithies.weapons?.damageGlobalPercent ?? 1)),
            new("icon/shield", WholePercent.Of(owner.smithies.weapons?.shieldGlobalPercent ?? 1)),
        ],
        _ when RaisesRecruits(owner, building.type) =>
        [
            new("icon/shield", WholePercent.Of(building.shieldCoefficient)),
            new("icon/speed", GetRecruitsPerMinute(building), "Building|PerMinute"),
        ],
        _ => [new("icon/shield", WholePercent.Of(building.shieldCoefficient))],
    };

    /// <summary>Whether this type of building trains recruits at any of its levels.</summary>
    private static bool RaisesRecruits(Player owner, PointInfo.Type kind)
        => Enumerable.Range(1, owner.buildings.GetMaxBuildingLevel(kind))
            .Any(level => owner.buildings.GetBuildingInfo(kind, level)?.parameters?.increaseTime > 0);
}

/// <summary>Why a village gets fewer recruits than it could.</summary>
/// <param name="reason">The text that explains the delay; empty if no explanation is needed.</param>
/// <param name="perMinute">If recruits are delayed, the number that still comes per minute.</param>
internal readonly record struct RecruitShortage(LocalizationKey reason, int perMinute = 0)
{
    public static RecruitShortage Find(PointInfo village)
    {
        if (village.parameters.increaseTime <= 0) return default;
        var army = village.owner.army;
        if (army.GetProductionFactor() <= 0) return new("Building|AllBedsTaken");
        if (village.houseModule.isFull) return new("Building|VillageFull");
        if (!village.houseModule.CanIncreaseCount()) return default; // for example frozen or being converted, which the player sees anyway
        var perMinute = (int)MathF.Round(60 * village.houseModule.unitsPerSecond);
        return army.GetProductionFactor() < 1 && perMinute < BuildingStatistics.GetRecruitsPerMinute(village.parameters)
            ? new("Building|FewBeds", perMinute)
            : default;
    }
}
