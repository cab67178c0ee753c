using Server.People;
using VL2.ServerApi;

namespace Tools.Players.Habits;

/// <summary>Takes all that the day brings for free.</summary>
internal sealed class TakeGifts : Habit
{
    public override void Follow(Player player)
    {
        if (player.person.welcomeTaken.Count < Math.Min(player.person.activeDays, player.economy.gifts.welcome.Length))
            player.Do(Calls.Rewards.TakePlacement, new ChallengesTO.RewardPlacementRequestTO { placementName = Placements.Welcome });
        if (player.person.articlesTaken.Count == 0)
            foreach (var article in player.economy.library.articles)
                player.Do(Calls.Rewards.TakePlacement,
                    new ChallengesTO.RewardPlacementRequestTO { placementName = $"{Placements.Article}{article.number}" });
        TakeFirstLooks(player);
        while (player.person.dailyChests.IsOpen(player.person.today.number))
            player.Do(Calls.Quests.TakeDaily, new DailyTakeTO { x2 = IsWorthDoubling(player) });
        foreach (var use in player.economy.freeUses.all)
            if (use is { needs: null, reward.needs: null } && !player.person.today.freeUses.ContainsKey(use.codes[0]))
                for (var i = 0; i < use.timesADay; i++) player.Do(Calls.Rewards.UseFree, new AdVideoTO { srcId = use.codes[0] });
    }

    private static void TakeFirstLooks(Player player)
    {
        if (!player.isEvening || player.person.modesSeen.Count == player.economy.modes.all.Length) return;
        var free = player.Call(Calls.Profile.Get, new ProfileRequestTO { updateMask = (long)ProfileRequestMask.Ads }).availablePlacement!;
        foreach (var place in free.Where(place => place.name!.StartsWith(Placements.Mode, StringComparison.Ordinal)))
            player.Do(Calls.Rewards.TakePlacement, new ChallengesTO.RewardPlacementRequestTO { placementName = place.name });
    }

    private static bool IsWorthDoubling(Player player)
    {
        var (daily, chests) = (player.economy.gifts.daily, player.person.dailyChests);
        return chests.doubled < daily.doubledADay && daily.chests[chests.taken].CountOf<Gems>() > 0;
    }
}
