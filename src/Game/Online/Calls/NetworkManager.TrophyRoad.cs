using VL2.ServerApi;

namespace VL2.Online;

// Calls about the rewards on the roads of the season and of heroes.
public sealed partial class NetworkManager
{
    public static void GetTrophyRoadData(Action<ResponseData<TrophyRoadDataTO>>? callback, bool fromCache = false)
        => Call(Calls.Leagues.GetSeason, callback, fromCache ? RequestType.OnlyFromCache : RequestType.Common);

    /// <summary>Requests the rewards of a season. Uses a stored response, if there is one, unless a new version is requested.</summary>
    public static void GetTrophyRoadSeasonInfo(int season, bool requestNewVersion,
        Action<ResponseData<TrophyRoadSeasonRewardsTrackTO>>? callback = null)
        => Call(Calls.Leagues.GetRoad, new TrophyRoadGetSeasonRewardsTrackRequestTO
        {
            seasonId = season,
        }, callback, requestNewVersion ? RequestType.Common : RequestType.TryGetFromCacheFirst);

    public static void GetTrophyRoadRewardsStatus(int seasonId,
        Action<ResponseData<TrophyRoadSeasonRewardsStatusTO>>? callback = null)
        => Call(Calls.Leagues.GetTaken,
            new TrophyRoadGetSeasonRewardsStatusRequestTO { seasonId = seasonId }, callback);

    public static void ClaimTrophyRoadReward(int seasonId, long rewardId,
        Action<ResponseData<TrophyRoadClaimRewardTO>>? callback = null)
        => Call(Calls.Leagues.Take,
            new TrophyRoadClaimRewardRequestTO { seasonId = seasonId, rewardId = rewardId }, callback);

    /// <summary>Claims all available rewards of the season, from the rating and from the season pass.</summary>
    public static void ClaimSeasonRewards(Action<ResponseData<DropItemResponseListTO>>? callback = null) => Call(Calls.Leagues.TakeAll, callback);

    /// <summary>The response never contains rewards, because the server credits those of a season automatically.</summary>
    public static void ClaimRaceTrophyRoadReward(Action<ResponseData<TrophyRoadClaimRewardTO>>? callback = null)
        => Call(Calls.Leagues.TakeForRace, callback);

    /// <param name="heroId">The hero whose rewards are claimed; null for those of all heroes.</param>
    public static void ClaimHeroRewards(int? heroId, Action<ResponseData<DropItemResponseListTO>>? callback = null)
        => Call(Calls.Leagues.TakeAllOfHeroes, heroId is { } id ? new IdTO { id = id } : null, callback);

    public static void ClaimHeroTrophyRoadReward(int heroId, int rank, int[] stepIndex, bool withPass,
        Action<ResponseData<HeroTrophyRoadClaimRewardTO>>? callback = null)
        => Call(Calls.Leagues.TakeForHero, new HeroTrophyRoadClaimRewardRequestTO
        {
            heroId = heroId,
            rank = rank,
            stepIndex = stepIndex,
            withPass = withPass,
        }, callback);
}
