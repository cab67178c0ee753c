namespace VL2.ServerApi;

public static partial class Calls
{
    /// <summary>Ratings, hero leagues, leaderboards and statistics.</summary>
    public static class Leagues
    {
        public static readonly Call<ModelTO, TrophyRoadDataTO> GetSeason = new("v/trophyRoad/getData") { isReadOnly = true };
        public static readonly Call<TrophyRoadGetSeasonRewardsTrackRequestTO, TrophyRoadSeasonRewardsTrackTO> GetRoad =
            new("v/trophyRoad/getSeasonRewardsTrack") { isReadOnly = true };
        public static readonly Call<TrophyRoadGetSeasonRewardsStatusRequestTO, TrophyRoadSeasonRewardsStatusTO> GetTaken =
            new("v/trophyRoad/getSeasonRewardsStatus") { isReadOnly = true, isShortLived = true };
        public static readonly Call<TrophyRoadClaimRewardRequestTO, TrophyRoadClaimRewardTO> Take = new("v/trophyRoad/claimReward");

        /// <summary>Takes all waiting rewards of the season, from the rating and from the season pass.</summary>
        public static readonly Call<ModelTO, DropItemResponseListTO> TakeAll = new("v/season/rewardAll");
        public static readonly Call<ModelTO, TrophyRoadClaimRewardTO> TakeForRace = new("v/trophyRoad/claimRaceReward");
        public static readonly Call<HeroTrophyRoadClaimRewardRequestTO, HeroTrophyRoadClaimRewardTO> TakeForHero = new("v/hero/trophyRoad/claim");

        /// <summary>Takes all waiting rewards on the road of one hero, or on the roads of all heroes if there is no id.</summary>
        public static readonly Call<IdTO?, DropItemResponseListTO> TakeAllOfHeroes = new("v/hero/trophyRoad/rewardAll");
        public static readonly Call<SeasonHeroRewardTO, DropItemResponseListTO> TakeForSeasonEnd = new("v/hero/getRewardForSeasonEnd");
        public static readonly Call<BattleDropRequestTO, HeroLeagueTO> GetHeroLeague = new("v/hero/league") { isReadOnly = true };
        public static readonly Call<ModelTO, HeroLeaguesDivisionGroupsTO> GetDivisions = new("v/db/heroLeagues") { isReadOnly = true };
        public static readonly Call<HeroLeagueWinStreakRequestTO, ModelTO> BuyWinStreak = new("v/heroLeagues/buyWinStreak");
        public static readonly Call<ModelTO, LeaderboardAwardsTO> GetAwards = new("v/db/leagueAwards") { isReadOnly = true };
        public static readonly Call<LeaderboardSeasonRequestTO?, BoardTO> GetSeasonBoard = new("v/trophyRoad/getBoard") { isReadOnly = true };
        public static readonly Call<LeaderboardRequestTO, BoardTO> GetLeagueBoard =
            new("v/board/league") { isReadOnly = true, isShortLived = true, lifetime = 600 };
        public static readonly Call<LeaderboardHeroRequestTO, BoardTO> GetHeroBoard =
            new("v/board/heroes") { isReadOnly = true, isShortLived = true, lifetime = 600 };
        public static readonly Call<SeasonStatisticReqTO, SeasonStatisticResponse> GetStatistic =
            new("v/profile/season/statistic") { isReadOnly = true };
        public static readonly Call<SeasonHeroStatisticReqTO, ProfileResponseTO.StatisticTO> GetHeroStatistic =
            new("v/profile/season/statistic/hero") { isReadOnly = true };
    }
}
