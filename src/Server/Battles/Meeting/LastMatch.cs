using Server.People;
using VL2.Database.Map;
using VL2.Managers.Multiplayer;

namespace Server.Battles.Meeting;

/// <summary>What somebody has played before, as far as their next match depends on it.</summary>
internal sealed class LastMatch(Matching.Result match)
{
    private readonly (long number, int matcher, int conditions, bool isShared) played
        = (match.roomId, match.matcher, match.conditions, match.isShared);

    public readonly JustSeen justSeen = JustSeen.Of(match.mapId,
        match.connectedPlayers.Where(player => player.isBot).Select(player => ((string?)player.user.name, player.user.hero.clientId)));

    /// <summary>The people who were there, and for which team each has fought.</summary>
    public readonly (long id, Team team)[] people
        = [.. match.connectedPlayers.Where(player => !player.isBot).Select(player => (player.user.id, player.info.team))];

    /// <summary>People can only meet again for the same kind of match: else friends could choose each other where it counts.</summary>
    /// <returns>The number by which those who were there find each other; 0 if nobody else was.</returns>
    public long FindRematch(Wish wish)
        => played.isShared && (played.matcher, played.conditions) == (wish.matcher, wish.conditions) ? played.number : 0;
}
