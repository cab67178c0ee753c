using VL2.Database;
using VL2.Managers.Multiplayer;
using VL2.Views;

namespace VL2.Gameplay;

/// <summary>The seat of the person here in a match. The colours in which they see all sides depend on it.</summary>
public static class OwnSeat
{
    /// <summary>Seats everybody for a match on this machine that the person here will see.</summary>
    /// <inheritdoc cref="MatchRecords.Seat"/>
    public static Matching.Result Take(MapHeader map, long seed, Matching.Parameters parameters, Matching.UserInfo? person, int? seat = null)
    {
        var match = MatchRecords.Seat(map, seed, parameters, person, seat);
        SeeFrom(map, match);
        return match;
    }

    /// <summary>The seat at which the person always begins, on maps where that is so.</summary>
    public static int FindFirst(MapHeader map) => Array.FindIndex(map.players!, place => !place.botOnly);

    /// <summary>From now on the person sees all sides as a player of this match does, whether it is over or still to come.</summary>
    public static void SeeFrom(MapHeader map, Matching.Result match) => SideColors.SeeFrom(map, match,
        Array.FindIndex(match.connectedPlayers,
            player => player is { isBot: false, user.messageChannelIdx: 0 } && PeopleHere.IsHere(player.user.id)));
}
