using VL2.ServerApi;

namespace Server.Endpoints;

/// <summary>
/// Calls of what isn't built yet. Whoever looks hears that nothing is there, and whoever wants to do something that it isn't possible.
/// Who builds one of these things deletes its line here.
/// </summary>
internal static class LaterCalls
{
    public static readonly LaterCall[] all =
    [
        // What there is to see of each: nothing.
        new LaterCall<ArenaTO>("arena", "v/arena/get"),
        new LaterCall<CustomRulesResponseTO>("events", "v/profile/customRules/get"),
        new LaterCall<LiveActivityTOS>("events", "v/profile/liveActivity"),
        new LaterCall<MerchantsShopResponseDataTO>("events", "v/profile/merchant/getWithProducts"),
        new LaterCall<FriendListTO>("friends", "v/friend/getAll"),
        new LaterCall<SearchUsersResponseTO>("friends", "v/friend/search"),
        new LaterCall<DeepLinkRewardsResponseTO>("friends", "v/deeplink/rewards"),
        new LaterCall<UserItemStorageTO>("gear", "v/inventory/storage/get"),
        new LaterCall<HeroLeagueTO>("hero leagues", "v/hero/league"),
        new LaterCall<BoardTO>("leaderboards", "v/trophyRoad/getBoard"),
        new LaterCall<BoardTO>("leaderboards", "v/board/league"),
        new LaterCall<BoardTO>("leaderboards", "v/board/heroes"),
        new LaterCall<HistoryListTO>("leaderboards", "v/history/getBest"),
        new LaterCall<LeaderboardAwardsTO>("leaderboards", "v/db/leagueAwards"),
        new LaterCall<GameCheckResponseTO>("matches among friends", "v/game/find"),
        new LaterCall<GameCheckResponseTO>("matches among friends", "v/game/like"),
        new LaterCall<MinesTO>("mines", "v/market/mines/get"),
        new LaterCall<CinemaTO>("mines", "v/market/getCinema"),
        new LaterCall<NewsResponseTO>("news", "v/news/get"),
        new LaterCall<OpponentInfoResponseTO>("raising a hero for a match", "v/match/getOpponentInfo"),

        // Notices need no answer, and nobody waits for these yet.
        new LaterCall<ModelTO>("offers", "v/trigger", isNotice: true),
        new LaterCall<ModelTO>("offers", "v/profile/setValue", isNotice: true),
        new LaterCall<ModelTO>("ratings of the game", "v/profile/rateUs", isNotice: true),

        // What can't be done with them.
        .. Refuse("boosters", "v/market/replenishBooster", "v/market/videoCharges", "v/hero/charge"),
        .. Refuse("chests that take time", "v/profile/startchest", "v/profile/openchest", "v/market/chest/premature"),
        .. Refuse("codes", "v/code/redeem"),
        .. Refuse("events", "v/profile/customRules/reward", "v/profile/merchant/spin", "v/profile/challenge/rewardGraph",
            "v/profile/challenge/resetHeroChallenge", "v/profile/challenge/buyVictoryHeroChallenge",
            "v/profile/liveActivity/quest/reward", "v/profile/miniRoulette/confirm", "v/roulette/spin", "v/roulette/video",
            "v/profile/rouletteInit", "v/profile/rouletteSpin", "v/profile/rouletteClose"),
        .. Refuse("forge", "v/forge/artifact/take", "v/forge/artifact/speedup", "v/forge/artifact/decompose", "v/forge/upgrade"),
        .. Refuse("friends", "v/friend/add", "v/friend/remove", "v/deeplink/link", "v/deeplink/invite", "v/deeplink/collect"),
        .. Refuse("gear", "v/inventory/buy-cell", "v/inventory/sync-inventory"),
        .. Refuse("hero leagues", "v/heroLeagues/buyWinStreak", "v/profile/quest/rewardLeague"),
        .. Refuse("matches among friends", "v/game/decline"),
        .. Refuse("mines", "v/market/mines/claimDailyReward", "v/market/claimCinemaReward"),
        .. Refuse("offers", "v/market/offer/activate"),
        .. Refuse("raising a hero for a match", "v/match/buyRaiseBattleHero"),
        .. Refuse("awards", "v/task/event", "v/award/complete"),
        .. Refuse("ratings of the game", "v/profile/rateUsV2"),
        .. Refuse("trophies", "v/profile/things/setIntoSlot"),
    ];

    private static IEnumerable<LaterCall> Refuse(string feature, params string[] paths)
        => paths.Select(path => new LaterCall<ModelTO>(feature, path));
}
