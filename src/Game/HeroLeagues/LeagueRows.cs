using VL2.Leaderboards;
using VL2.Profiles;
using VL2.ServerApi;
using static VL2.ServerApi.HeroLeagueTO;

namespace VL2.HeroLeagues;

/// <summary>Creates the rows of a hero league, with the rewards above the places that earn them.</summary>
internal static class LeagueRows
{
    public static IEnumerable<LeaderboardRow> Of(HeroLeagueTO league)
    {
        var people = league.participants ?? [];
        foreach (var group in Find(league.leagueId))
        {
            var some = people.Where(person => person.position >= group.fromPlace && person.position <= group.toPlace).ToArray();
            if (some.Length == 0) continue;
            var isForOne = group.fromPlace == group.toPlace;
            yield return new LeaderboardHeading(isForOne ? "Board|Place" : "Board|Places", group.fromPlace, group.toPlace)
            {
                rewards = group.rewards ?? [],
            };
            foreach (var person in some) yield return Show(person);
        }
    }

    /// <summary>The progress of a winning streak towards the next league.</summary>
    /// <returns>The victories that count towards the next league, and the number required. Both are 0 in the highest league.</returns>
    public static (int won, int needed) FindRow(HeroLeagueTO league, int wins)
    {
        var needed = IsHighest(league.leagueId) ? 0 : Find(league.leagueId).FirstOrDefault()?.winStreak ?? 0;
        return needed == 0 ? default : (wins % needed, needed);
    }

    public static bool IsHighest(int league) => Find(league + 1).Length == 0;

    /// <summary>Lists all leagues, the lowest first, with the ratings of the heroes who start a week there.</summary>
    public static IEnumerable<(int league, int from, int to)> FindLadder()
        => (ServerTables.instance.heroLeagues.data.leaguesInfo ?? []).DistinctBy(group => group.leagueId).OrderBy(group => group.leagueId)
            .Select(group => (group.leagueId, group.eloFrom, group.eloTo));

    private static HeroLeaguesDivisionGroupsTO.HeroLeaguesDivisionGroupTO[] Find(int league)
        => Array.FindAll(ServerTables.instance.heroLeagues.data.leaguesInfo ?? [], group => group.leagueId == league);

    private static LeaderboardPlayer Show(ParticipantUserInfoTO person)
    {
        var isComputer = person.userId < 0;
        var look = new PlayerLook(person.avatarIndex, person.avatarBorderIndex, sign: 0, isComputer: false) { isPremium = person.premiumFlag };
        return new(person.position, person.userId, person.name ?? "", look, person.tokens)
        {
            league = isComputer ? -1 : person.leagueIndex,
            sign = isComputer ? "icon/clockwork" : person.promoted ? "icon/up" : default,
        };
    }
}
