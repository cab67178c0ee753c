namespace VL2.Profiles;

/// <summary>What lessons can ask for: how often the player has done something.</summary>
public enum TutorialCounterId
{
    GamesCount,
    GameVictory,
    GameDefeat,

    /// <summary>Purchases, also of what is free.</summary>
    Purchase,
}

/// <summary>Counts purchases, which no statistic does, and finds all else there.</summary>
public static class TutorialCounter
{
    private static LocalProfile profile => SocialUtils.player;

    public static int Get(TutorialCounterId id) => id switch
    {
        TutorialCounterId.GamesCount => Count(StatisticItem.Games),
        TutorialCounterId.GameVictory => Count(StatisticItem.Victories),
        TutorialCounterId.GameDefeat => Count(StatisticItem.Defeats),
        _ => (int)profile.binDataRaw.Get(GetKey(id)),
    };

    /// <summary>Counts something that the player has bought.</summary>
    public static void AddPurchase()
        => profile.binDataRaw.Set(GetKey(TutorialCounterId.Purchase), Get(TutorialCounterId.Purchase) + 1);

    private static string GetKey(TutorialCounterId id) => $"TutorialCounter.{id}";

    private static int Count(StatisticItem item) => profile.stat.total.GetVariantByType(VariantType.AllMatches).Get(item);
}
