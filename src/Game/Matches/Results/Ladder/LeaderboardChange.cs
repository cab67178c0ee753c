using VL2.HeroLeagues;
using VL2.Leaderboards;
using VL2.Profiles;
using VL2.ServerApi;
using static VL2.ServerApi.HeroLeagueTO;

namespace VL2.Matches;

/// <summary>
/// How a match has changed the player's place in a contest. The contest is the week of their hero's league, or the day of a tournament.
/// </summary>
/// <param name="people">The players who compete with each other, in the order of their places.</param>
/// <param name="from">The player's place before the match, counted from 0, but never better than <paramref name="to"/>.</param>
/// <param name="to">The player's place after the match, counted from 0.</param>
/// <param name="tokensBefore">The player's tokens before the match. The number of tokens decides the places.</param>
public sealed record LeaderboardChange(ParticipantUserInfoTO[] people, int from, int to, int tokensBefore)
{
    /// <summary>The score of this battle in a tournament, even if it is too low to count; null for a hero's league.</summary>
    public int? score { get; init; }

    /// <summary>The tokens that the match has brought for the hero's win streak.</summary>
    public int tokensForRow { get; init; }

    /// <summary>The tokens that the match has brought for a victory over several opponents.</summary>
    public int tokensForMany { get; init; }

    /// <summary>
    /// The hero's wins in a row that count towards the next promotion, and how many it takes. Both are 0 in the highest league and in tournaments.
    /// </summary>
    public (int won, int needed) row { get; init; }

    /// <summary>The kind of points that decide the places.</summary>
    public PointsKind counted => score == null ? PointsKind.ofHeroes : PointsKind.ofContests;

    public ParticipantUserInfoTO me => people[to];

    /// <summary>The tokens missing for the next higher place; 0 for the player in the first place.</summary>
    public int missing => to == 0 ? 0 : people[to - 1].tokens - me.tokens + 1;

    /// <summary>
    /// Finds how the player's place has changed: in a tournament if the battle has counted for one, otherwise in the hero's league.
    /// </summary>
    /// <returns>The change; null if the player has no place.</returns>
    public static LeaderboardChange? Find(BattleDropTO drop) => drop.tournament is { } tournament ? Find(tournament) : FindOfHero(drop);

    /// <summary>The id of the higher league to which the match has promoted the hero; null if it hasn't.</summary>
    public static int? FindHigherLeague(BattleDropTO drop)
    {
        if (drop.heroLeague is not { } league) return null;
        var hasRisen = drop.before?.heroLeague is { } before ? league.leagueId > before.leagueId
            : league.GetParticipant(SocialUtils.player.serverUserId)?.promoted == true; // there is no earlier state in the first match of the week
        return hasRisen ? league.leagueId : null;
    }

    private static LeaderboardChange? FindOfHero(BattleDropTO drop)
    {
        if (drop.heroLeague is not { } league) return null;
        var before = drop.before?.heroLeague;
        var placeBefore = before?.leagueId == league.leagueId ? before.position : 0; // a promoted hero keeps only the tokens, not the place
        if (Find(league.participants, placeBefore, before?.tokens ?? 0) is not { } change) return null;
        return change with
        {
            tokensForRow = drop.heroLeagueTokensDetails?.tokensWinStreak ?? 0,
            tokensForMany = drop.heroLeagueTokensDetails?.tokensWinMode ?? 0,
            row = LeagueRows.FindRow(league, league.currentWinStreak),
        };
    }

    private static LeaderboardChange? Find(TournamentGainTO tournament)
    {
        var people = tournament.people?.Select(person => new ParticipantUserInfoTO
        {
            userId = person.userId, name = person.name, premiumFlag = person.premiumFlag,
            avatarIndex = person.avatarIndex, avatarBorderIndex = person.avatarBorderIndex,
            position = person.place, tokens = person.rating,
        });
        return Find(people, tournament.placeBefore, tournament.pointsBefore) is { } change ? change with { score = tournament.score } : null;
    }

    /// <param name="placeBefore">The place before the match, counted from 1; 0 if the player had none, which counts as the last.</param>
    private static LeaderboardChange? Find(IEnumerable<ParticipantUserInfoTO>? all, int placeBefore, int tokensBefore)
    {
        var people = (all ?? []).Where(person => person.position > 0).OrderBy(person => person.position).ToArray();
        var to = Array.FindIndex(people, person => person.userId == SocialUtils.player.serverUserId);
        if (to < 0) return null;
        // others may have overtaken the player meanwhile, but a match's end shouldn't show a loss of places
        var from = placeBefore == 0 ? people.Length - 1 : int.Clamp(placeBefore - 1, to, people.Length - 1);
        return new(people, from, to, tokensBefore);
    }
}
