using KX.Content;
using VL2.Database;
using VL2.Gameplay.Modules.Gameplay;

namespace VL2.Gameplay.HUD;

/// <param name="unit">The text around the number, where it isn't clear without.</param>
internal readonly record struct Statistic(PictureId icon, float value, LocalizationKey unit = default)
{
    /// <summary>Whether it is a strength like that of any other building, which says nothing.</summary>
    public bool isUsual => icon == "icon/shield" && value == Percentage.Of(1);
}

/// <summary>What players want to know of a building.</summary>
internal static class BuildingStatistics
{
    /// <summary>How many recruits come in a minute as long as there is room for them.</summary>
    public static float GetRecruitsPerMinute(BuildingParametersInfo village)
        => village.increaseTime > 0 ? MathF.Round(60 / village.increaseTime) : 0;

    /// <summary>The numbers of a building. Those of one kind have the same ones at each level, in the same order.</summary>
    public static Statistic[] Find(Player owner, BuildingParametersInfo building) => building.type switch
    {
        PointInfo.Type.Tower =>
        [
            new("icon/shield", Percentage.Of(building.shieldCoefficient)),
            new("icon/range", MathF.Round(building.fireRange, 2)),
            new("icon/shots", MathF.Round(building.firePerSecond, 2)),
        ],
        // Forges work together: what counts is how many there are, not what each of them is.
        PointInfo.Type.Smithy =>
        [
            new("icon/forge", owner.values.smithies.smithyCount),
            new("icon/sword", Percentage.Of(owner.smithies.weapons?.damageGlobalPercent ?? 1)),
            new("icon/shield", Percentage.Of(owner.smithies.weapons?.shieldGlobalPercent ?? 1)),
        ],
        _ when RaisesRecruits(owner, building.type) =>
        [
            new("icon/shield", Percentage.Of(building.shieldCoefficient)),
            new("icon/speed", GetRecruitsPerMinute(building), "Building|PerMinute"),
        ],
        _ => [new("icon/shield", Percentage.Of(building.shieldCoefficient))],
    };

    /// <summary>Whether recruits come to this kind of building, if only on one of its levels.</summary>
    private static bool RaisesRecruits(Player owner, PointInfo.Type kind)
        => Enumerable.Range(1, owner.buildings.GetMaxBuildingLevel(kind))
            .Any(level => owner.buildings.GetBuildingInfo(kind, level)?.parameters?.increaseTime > 0);
}

/// <summary>Why fewer recruits come to a village now than it could raise.</summary>
/// <param name="reason">Why fewer recruits come; none where nothing holds them back.</param>
/// <param name="perMinute">How many recruits still come in a minute.</param>
internal readonly record struct RecruitDelay(LocalizationKey reason, int perMinute = 0)
{
    public static RecruitDelay Find(PointInfo village)
    {
        if (village.parameters.increaseTime <= 0) return default;
        var army = village.owner.army;
        if (army.GetPace() <= 0) return new("Building|AllBedsTaken");
        if (village.houseModule.isFull) return new("Building|VillageFull");
        if (!village.houseModule.CanIncreaseCount()) return default; // frozen, or becoming a tower: that is seen
        var perMinute = (int)MathF.Round(60 * village.houseModule.unitsPerSecond);
        return army.GetPace() < 1 && perMinute < BuildingStatistics.GetRecruitsPerMinute(village.parameters)
            ? new("Building|FewBeds", perMinute)
            : default;
    }
}
