using VL2.Database;
using VL2.Database.Map;
using VL2.Gameplay;
using VL2.Heroes;
using VL2.Managers.Multiplayer;

namespace VL2.Matches;

/// <summary>Gives the guests at this machine seats in a match.</summary>
public static class GuestSeats
{
    /// <summary>Gives the guests seats of computer players. If there are too few seats, the last guests get none.</summary>
    /// <param name="alone">The players on all seats before the guests are seated, including computer players.</param>
    public static void Assign(MapHeader map, Matching.Result match, Matching.PlayerConnectionInfo[] alone)
    {
        match.connectedPlayers = [.. alone];
        var team = Array.Find(alone, player => !player.isBot)!.info.team;
        var places = Enumerable.Range(0, alone.Length).Where(i => alone[i].isBot && !map.players![i].botOnly);
        if (match.mode == Mode.COOP)
        {
            var areApart = LocalPlayers.guests.Count == 1 && MatchOptions.areFriendsApart;
            places = areApart ? places.OrderBy(IsInTeam) : places.OrderByDescending(IsInTeam);
        }
        foreach (var (index, (place, guest)) in places.Take(map.maxLocalPlayers - 1).Zip(LocalPlayers.guests).ToArray().Index())
        {
            var channel = 1 + index; // channel 0 is the first player's
            match.connectedPlayers[place] = new()
            {
                user = new() { id = LocalPlayerIds.GetId(channel), hero = new OfflineMatchDeck(guest.hero).ToChoice(), messageChannelIdx = channel },
                info = alone[place].info,
            };
        }

        bool IsInTeam(int place) => alone[place].info.team == team;
    }
}
