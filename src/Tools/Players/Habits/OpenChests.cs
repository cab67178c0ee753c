using Server.People;
using VL2.ServerApi;

namespace Tools.Players.Habits;

internal sealed class OpenChests : Habit
{
    public override void Follow(Player player)
    {
        if (player.person.chests.Count == 0) return;
        var (rewards, hasSeason) = (player.rewards, player.person.HasOpened(player.economy, FeatureId.Season));
        player.Take(
        [
            .. player.person.chests.Select(chest => GiftKinds.Make(GiftType.Chest, (int)chest, 1)),
            .. hasSeason ? rewards.OfRating() : [],
            .. hasSeason ? PromisedRewards.OfSteps(player.FindEvent(ChallengesTO.BattlePass)!, player.person.season.passPoints) : [],
            .. player.heroes.SelectMany(hero => rewards.OfHero(hero)),
        ], Calls.Rewards.OpenAllCargoes);
    }
}
