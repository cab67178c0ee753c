using static VL2.Gameplay.PlayerStatistic;

namespace VL2.Gameplay.Modules.Gameplay;

/// <summary>What players have built in a match, for quests and for the story that is told of it.</summary>
internal static class UpgradeCounts
{
    /// <param name="oldType">The kind that stood there before: the same if it is the next level.</param>
    public static void Add(Player owner, PointInfo.Type oldType, PointInfo.Type newType)
    {
        var isConversion = newType != oldType;
        owner.stats.Add(isConversion ? Key.PointsConverted : Key.PointsUpgraded, 1);
        var ofType = (isConversion, newType) switch
        {
            (false, PointInfo.Type.House) => Key.PointsUpgradedHouse,
            (false, PointInfo.Type.Tower) => Key.PointsUpgradedTower,
            (true, PointInfo.Type.House) => Key.PointsConvertedToHouse,
            (true, PointInfo.Type.Tower) => Key.PointsConvertedToTower,
            (true, PointInfo.Type.Smithy) => Key.PointsConvertedToSmithy,
            (true, PointInfo.Type.Special1) => Key.PointsConvertedToSpecial1,
            _ => Key.None,
        };
        if (ofType != Key.None) owner.stats.Add(ofType, 1);
    }
}
