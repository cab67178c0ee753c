using VL2.Profiles;
using VL2.ServerApi;
using static VL2.ServerApi.HeroLeagueTO;

namespace VL2.Matches;

/// <summary>What a match has done for the player's hero on the ladder of the week.</summary>
/// <param name="people">All who have a place, from the first on.</param>
/// <param name="from">The player's place before the match, counted from 0.</param>
/// <param name="to">And with it.</param>
/// <param name="tokensBefore">By which the places are given.</param>
/// <param name="hasRisen">The hero has come into a higher league, and begins there from below.</param>
public sealed record LeagueClimb(ParticipantUserInfoTO[] people, int from, int to, int tokensBefore, bool hasRisen)
{
    public ParticipantUserInfoTO me => people[to];

    /// <summary>What it takes to stand higher; 0 for the first.</summary>
    public int missing => to == 0 ? 0 : people[to - 1].tokens - me.tokens + 1;

    /// <returns>None for a hero who has no place.</returns>
    public static LeagueClimb? Find(BattleDropTO drop)
    {
        var people = (drop.heroLeague?.participants ?? []).Where(person => person.position > 0).OrderBy(person => person.position).ToArray();
        var to = Array.FindIndex(people, person => person.userId == SocialUtils.player.serverUserId);
        if (to < 0) return null;
        var before = drop.before?.heroLeague;
        var hasRisen = before != null && before.leagueId != drop.heroLeague!.leagueId;
        var isNew = hasRisen || before is not { position: > 0 };
        // others may have come past meanwhile: that isn't the end of a match to tell of
        var from = isNew ? people.Length - 1 : int.Clamp(before!.position - 1, to, people.Length - 1);
        return new(people, from, to, isNew ? 0 : before!.tokens, hasRisen);
    }
}
