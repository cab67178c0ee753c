using KX.Content;
using VL2.Database;
using VL2.Gameplay;
using VL2.Gameplay.Modules.Gameplay;

namespace VL2.UI.Gameplay.HUD;

/// <summary>What players want to know of a building.</summary>
internal static class BuildingStatistics
{
    /// <summary>For all levels of a kind the same, in the same order.</summary>
    public static (PictureId icon, float value)[] Find(Player owner, BuildingParametersInfo building) => building.type switch
    {
        PointInfo.Type.House =>
        [
            ("icon/shield", ToPercent(building.shieldCoefficient)),
            ("icon/speed", MathF.Round(60 / building.increaseTime)),
        ],
        PointInfo.Type.Tower =>
        [
            ("icon/shield", ToPercent(building.shieldCoefficient)),
            ("icon/range", MathF.Round(building.fireRange, 2)),
            ("icon/shots", MathF.Round(building.firePerSecond, 2)),
        ],
        _ => FindWeapons(owner, building.type),
    };

    /// <summary>Forges work together: what counts is how many there are, not what each of them is.</summary>
    private static (PictureId icon, float value)[] FindWeapons(Player owner, PointInfo.Type type)
    {
        var level = owner.values.currentWeaponLevel;
        var weapons = level > 0 ? owner.GetBuildingInfo(type, level)?.parameters : null;
        return
        [
            ("icon/forge", owner.values.smithyCount),
            ("icon/sword", ToPercent(weapons?.damageGlobalPercent ?? 1)),
            ("icon/shield", ToPercent(weapons?.shieldGlobalPercent ?? 1)),
        ];
    }

    private static int ToPercent(float factor) => (int)MathF.Round(factor * 100);
}
