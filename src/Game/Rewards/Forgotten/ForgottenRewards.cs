using KX.Content;
using VL2.Profiles;
using VL2.ServerApi;

namespace VL2.Rewards;

/// <summary>The unclaimed rewards from one source, such as the reward roads of the heroes.</summary>
internal sealed record ForgottenRewards(PictureId sign, LocalizationKey place, CargoTO[] rewards)
{
    private static LocalProfile player => SocialUtils.player;

    /// <summary>
    /// Finds unopened chests, and unclaimed rewards on the reward roads of the season and the heroes. Roads that the player hasn't unlocked are left
    /// out.
    /// </summary>
    public static ForgottenRewards[] FindAll()
    {
        var knowsSeason = player.features.IsOpen(FeatureId.Season);
        ForgottenRewards[] all =
        [
            new("icon/chest", "Library|Chests", player.cargoes),
            new("icon/cup", "Season|RatingRoad", knowsSeason && player.knowsRating ? [.. TrophyRoadManager.instance.GetReady()] : []),
            new("icon/season-key", "Season|PassRoad", knowsSeason ? [.. SeasonPassManager.instance.road.GetReady()] : []),
            new("icon/crown", "Forgotten|Heroes", player.knowsRanks ? [.. player.heroes.SelectMany(hero => hero.trophyRoad.GetReady())] : []),
        ];
        return [.. all.Select(place => place with { rewards = Array.FindAll(place.rewards, IsSomething) }).Where(place => place.rewards.Length > 0)];
    }

    private static bool IsSomething(CargoTO reward) => !CraftManager.IsGiftHasAmount((GiftType)reward.type) || CraftManager.GetGiftValue(reward) > 0;
}
