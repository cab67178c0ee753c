namespace VL2.Profiles;

/// <summary>The counters that lessons can use.</summary>
public enum TutorialCounterId
{
    GamesCount,
    GameVictory,
    GameDefeat,

    /// <summary>Purchases, including free ones.</summary>
    Purchase,
}

/// <summary>Returns the counters. Only purchases are counted here. All other counters come from the statistics.</summary>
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

    public static void AddPurchase()
        => profile.binDataRaw.Set(GetKey(TutorialCounterId.Purchase), Get(TutorialCounterId.Purchase) + 1);

    private static string GetKey(TutorialCounterId id) => $"TutorialCounter.{id}";

    private static int Count(StatisticItem item) => profile.stat.total.GetVariantByType(VariantType.AllMatches).Get(item);
}
