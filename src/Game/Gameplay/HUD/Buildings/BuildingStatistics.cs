using KX.Content;
using VL2.Database;
using VL2.Gameplay.Modules.Gameplay;

namespace VL2.Gameplay.HUD;

/// <param name="unit">The text around the number, where it isn't clear without.</param>
internal readonly record struct Statistic(PictureId icon, float value, LocalizationKey unit = default);

/// <summary>What players want to know of a building.</summary>
internal static class BuildingStatistics
{
    /// <summary>As long as there is room for them.</summary>
    public static float GetRecruitsPerMinute(BuildingParametersInfo village)
        => village.increaseTime > 0 ? MathF.Round(60 / village.increaseTime) : 0;

    /// <summary>For all levels of a kind the same, in the same order.</summary>
    public static Statistic[] Find(Player owner, BuildingParametersInfo building) => building.type switch
    {
        PointInfo.Type.Tower =>
        [
            new("icon/shield", Percent.Of(building.shieldCoefficient)),
            new("icon/range", MathF.Round(building.fireRange, 2)),
            new("icon/shots", MathF.Round(building.firePerSecond, 2)),
        ],
        // Forges work together: what counts is how many there are, not what each of them is.
        PointInfo.Type.Smithy =>
        [
            new("icon/forge", owner.values.smithies.smithyCount),
            new("icon/sword", Percent.Of(owner.smithies.weapons?.damageGlobalPercent ?? 1)),
            new("icon/shield", Percent.Of(owner.smithies.weapons?.shieldGlobalPercent ?? 1)),
        ],
        _ =>
        [
            new("icon/shield", Percent.Of(building.shieldCoefficient)),
            new("icon/speed", GetRecruitsPerMinute(building), "Building|PerMinute"),
        ],
    };
}
