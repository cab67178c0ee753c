using Server.People;
using VL2.Database.Map;
using VL2.Managers.Multiplayer;

namespace Server.Battles.Matchmaking;

/// <summary>The player's last match, as far as the next one depends on it.</summary>
internal sealed class LastMatch(Matching.Result match)
{
    private readonly (long number, int matcher, int conditions, bool isShared) played
        = (match.roomId, match.matcher, match.conditions, match.isShared);

    public readonly PreviousMatch previousMatch = PreviousMatch.Of(match.mapId,
        match.connectedPlayers.Where(player => player.isBot).Select(player => ((string?)player.user.name, player.user.hero.clientId)));

    /// <summary>The people in the match, each with their team.</summary>
    public readonly (long id, Team team)[] people
        = [.. match.connectedPlayers.Where(player => !player.isBot).Select(player => (player.user.id, player.info.team))];

    /// <summary>
    /// A rematch is only possible for the same type of match: otherwise friends could choose each other as opponents in rated matches.
    /// </summary>
    /// <returns>The number by which the players of the last match find each other; 0 if no rematch is possible.</returns>
    public long FindRematch(MatchCriteria criteria)
        => played.isShared && (played.matcher, played.conditions) == (criteria.matcher, criteria.conditions) ? played.number : 0;
}
