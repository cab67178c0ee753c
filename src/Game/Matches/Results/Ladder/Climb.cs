using VL2.Boards;
using VL2.HeroLeagues;
using VL2.Profiles;
using VL2.ServerApi;
using static VL2.ServerApi.HeroLeagueTO;

namespace VL2.Matches;

/// <summary>What a match has done for the player on a ladder, be it that of their hero's week, or of a tournament's day.</summary>
/// <param name="people">All who have a place, from the first on.</param>
/// <param name="from">The player's place before the match, counted from 0.</param>
/// <param name="to">The player's place with the match.</param>
/// <param name="tokensBefore">The tokens that the player had before the match. By them places are given.</param>
public sealed record Climb(ParticipantUserInfoTO[] people, int from, int to, int tokensBefore)
{
    /// <summary>What the battle was worth in a tournament, even if better ones count there; null on a hero's ladder.</summary>
    public int? score { get; init; }

    /// <summary>How many of the tokens are there because the hero has won several battles in a row.</summary>
    public int tokensForRow { get; init; }

    /// <summary>How many of the tokens are there because the hero has won against several.</summary>
    public int tokensForMany { get; init; }

    /// <summary>How often the hero has won in a row since they have last risen, and how often they have to; 0 where no league is higher.</summary>
    public (int won, int needed) row { get; init; }

    /// <summary>What is counted.</summary>
    public CountedPoints counted => score == null ? CountedPoints.ofHeroes : CountedPoints.ofContests;

    public ParticipantUserInfoTO me => people[to];

    /// <summary>How many tokens it takes to stand higher; 0 for the first.</summary>
    public int missing => to == 0 ? 0 : people[to - 1].tokens - me.tokens + 1;

    /// <summary>Finds the climb that is told. A battle of a tournament is fought for its places, so they are told in place of the hero's.</summary>
    /// <returns>The climb; null for somebody who has no place.</returns>
    public static Climb? Find(BattleDropTO drop) => drop.tournament is { } tournament ? Find(tournament) : FindOfHero(drop);

    /// <summary>The higher league in which the hero goes on, whatever the battle was about; null if they stay.</summary>
    public static int? FindHigherLeague(BattleDropTO drop)
    {
        if (drop.heroLeague is not { } league) return null;
        var hasRisen = drop.before?.heroLeague is { } before ? league.leagueId > before.leagueId
            : league.GetParticipant(SocialUtils.player.serverUserId)?.promoted == true; // with the first match of the week
        return hasRisen ? league.leagueId : null;
    }

    private static Climb? FindOfHero(BattleDropTO drop)
    {
        if (drop.heroLeague is not { } league) return null;
        var before = drop.before?.heroLeague;
        if (before?.leagueId != league.leagueId) before = null; // whoever has come into a higher league begins there from below
        if (Find(league.participants, before?.position ?? 0, before?.tokens ?? 0) is not { } climb) return null;
        return climb with
        {
            tokensForRow = drop.heroLeagueTokensDetails?.tokensWinStreak ?? 0,
            tokensForMany = drop.heroLeagueTokensDetails?.tokensWinMode ?? 0,
            row = LeagueRows.FindRow(league, league.currentWinStreak),
        };
    }

    private static Climb? Find(TournamentGainTO tournament)
    {
        var people = tournament.people?.Select(person => new ParticipantUserInfoTO
        {
            userId = person.userId, name = person.name, premiumFlag = person.premiumFlag,
            avatarIndex = person.avatarIndex, avatarBorderIndex = person.avatarBorderIndex,
            position = person.place, tokens = person.rating,
        });
        return Find(people, tournament.placeBefore, tournament.pointsBefore) is { } climb ? climb with { score = tournament.score } : null;
    }

    /// <param name="placeBefore">The place before the match, from 1 on; 0 for somebody who had none, and comes from below.</param>
    private static Climb? Find(IEnumerable<ParticipantUserInfoTO>? all, int placeBefore, int tokensBefore)
    {
        var people = (all ?? []).Where(person => person.position > 0).OrderBy(person => person.position).ToArray();
        var to = Array.FindIndex(people, person => person.userId == SocialUtils.player.serverUserId);
        if (to < 0) return null;
        // others may have come past meanwhile: that isn't the end of a match to tell of
        var from = placeBefore == 0 ? people.Length - 1 : int.Clamp(placeBefore - 1, to, people.Length - 1);
        return new(people, from, to, placeBefore == 0 ? 0 : tokensBefore);
    }
}
