using VL2.Database;
using VL2.Managers.Multiplayer;
using VL2.Views;

namespace VL2.Gameplay;

/// <summary>The local player's seat in a match. It determines the colours in which they see all sides.</summary>
public static class LocalPlayerSeat
{
    /// <summary>Assigns the seats for a match on this machine, and sets the colours in which the local player sees all sides.</summary>
    /// <inheritdoc cref="MatchRecords.AssignSeats"/>
    public static Matching.Result Take(MapHeader map, long seed, Matching.Parameters parameters, Matching.UserInfo? person, int? seat = null)
    {
        var match = MatchRecords.AssignSeats(map, seed, parameters, person, seat);
        SetPerspective(map, match);
        return match;
    }

    /// <summary>The index of the first seat that isn't reserved for a computer player.</summary>
    public static int FindFirst(MapHeader map) => Array.FindIndex(map.players!, seat => !seat.botOnly);

    /// <summary>Sets the colours in which the local player of this match sees all sides.</summary>
    public static void SetPerspective(MapHeader map, Matching.Result match) => SideColors.SetPerspective(map, match,
        Array.FindIndex(match.connectedPlayers,
            player => player is { isBot: false, user.messageChannelIdx: 0 } && LocalPlayerIds.IsLocal(player.user.id)));
}
