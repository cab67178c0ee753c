using Server.People;
using VL2.ServerApi;

namespace Tools.Players.Habits;

/// <summary>Takes free gifts, such as the welcome gifts and the daily chests.</summary>
internal sealed class TakeGifts : Habit
{
    public override void Follow(Player player)
    {
        if (player.person.welcomeTaken.Count < Math.Min(player.person.activeDays, player.economy.gifts.welcome.Length))
            player.Take(Look(player, ProfileRequestMask.DailyBonuses).streakData![0].items!
                .Where(gift => gift is { isAvailable: true, isCollected: false }).SelectMany(gift => gift.cargoes!),
                Calls.Rewards.TakePlacement, new ChallengesTO.RewardPlacementRequestTO { placementName = GiftOccasions.Welcome });
        if (player.person.articlesTaken.Count == 0) TakePlacements(player, GiftOccasions.Article);
        if (player.person.keptRewards.Count > 0) TakePlacements(player, GiftOccasions.Feature);
        if (player.isEvening && player.person.modesSeen.Count < player.economy.modes.all.Length) TakePlacements(player, GiftOccasions.Mode);
        while (player.person.HasOpened(player.economy, FeatureId.Quests) && player.person.dailyChests.IsOpen(player.person.today.number))
        {
            var gifts = player.Call(Calls.Quests.Get, new QuestsRequestTO()).daily!;
            player.Take(gifts.items![gifts.index].things, Calls.Quests.TakeDaily, new DailyTakeTO { x2 = IsWorthDoubling(player) });
        }
        foreach (var use in player.economy.freeUses.all.Where(use => use.reward != null))
            foreach (var place in Find(player, $"{use.codes[0]}").Where(place => place.name == $"{use.codes[0]}"))
                for (var i = 0; i < place.countRemaining; i++)
                    player.Take(place.cargoes!, Calls.Rewards.TakeFreeUse, new AdVideoTO { srcId = use.codes[0] });
    }

    private static void TakePlacements(Player player, string name)
    {
        foreach (var place in Find(player, name))
            player.Take(place.cargoes!, Calls.Rewards.TakePlacement, new ChallengesTO.RewardPlacementRequestTO { placementName = place.name });
    }

    /// <summary>The available gifts whose names start with this text.</summary>
    private static ProfileResponseTO.PlacementDataTO[] Find(Player player, string name)
        => Array.FindAll(Look(player, ProfileRequestMask.Ads).availablePlacement!, place => place.name!.StartsWith(name, StringComparison.Ordinal));

    private static ProfileResponseTO Look(Player player, ProfileRequestMask section)
        => player.Call(Calls.Profile.Get, new ProfileRequestTO { updateMask = (long)section });

    private static bool IsWorthDoubling(Player player)
    {
        var (daily, chests) = (player.economy.gifts.daily, player.person.dailyChests);
        return chests.doubled < daily.doubledADay && daily.chests[chests.taken].CountOf<Gems>() > 0;
    }
}
