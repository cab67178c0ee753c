using System.Collections.Frozen;

namespace VL2.ServerApi;

/// <summary>
/// The calls that only look at something. They can be repeated at will, and an old answer is better than none. All others change
/// something, or tell a secret: each press counts once, and their answers are never kept for later.
/// </summary>
public static class ReadingCalls
{
    public static readonly FrozenSet<string> paths = FrozenSet.Create(
        "v/entryPoint", "v/checkServer",
        "v/profile/get", "v/profile/byId", "v/profile/season/statistic", "v/profile/season/statistic/hero",
        "v/market/shop", "v/market/getWithProducts", "v/market/fair", "v/market/mines/get", "v/market/getCinema",
        "v/profile/merchant/getWithProducts",
        "v/db/heroes", "v/db/boosters", "v/db/skillsCraft", "v/db/passiveSkills", "v/db/chests", "v/db/forge", "v/db/inventory",
        "v/db/craft", "v/db/heroLeagues", "v/db/leagueAwards",
        "v/inventory/storage/get",
        "v/campaign/seasons", "v/arena/get", "v/profile/challenge/get", "v/profile/customRules/get", "v/profile/meta-quest",
        "v/profile/liveActivity",
        "v/trophyRoad/getData", "v/trophyRoad/getSeasonRewardsTrack", "v/trophyRoad/getSeasonRewardsStatus", "v/trophyRoad/getBoard",
        "v/hero/league", "v/board/league", "v/board/heroes",
        "v/history/get", "v/history/getBest", "v/history/getById", "v/history/game", "v/match/getOpponentInfo",
        "v/game/find", "v/game/like",
        "v/friend/getAll", "v/friend/search", "v/news/get", "v/deeplink/rewards");

    /// <summary>Some callers begin their paths with a slash.</summary>
    public static bool Contains(string path) => paths.Contains(path.TrimStart('/'));
}
