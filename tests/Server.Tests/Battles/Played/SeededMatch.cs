using Server.Battles;
using VL2.Database;
using static VL2.Managers.Multiplayer.Matching;

namespace Server.Tests.Battles.Played;

/// <summary>Creates matches as the match server does, but with given people on a given map.</summary>
internal static class SeededMatch
{
    private static readonly Lazy<MatchRecords> loaded = new(MatchRecords.Load);

    public static MatchRecords records => loaded.Value;

    /// <param name="people">The ids of human players, who get random progress. Computer players take all other seats of the map.</param>
    public static Result Create(string map, long seed, params long[] people)
    {
        var header = records.Get<MapHeader>(header => header.name == map).Single();
        var players = FillByDefault(new(), header.players!, null, seed);
        for (var i = 0; i < people.Length; i++)
        {
            (players[i].isBot, players[i].isRated, players[i].user) = (false, true,
                new() { id = people[i], name = $"Person {i}", hero = new() { clientId = 1 + i } });
            RandomProgress.Give(players[i].user, records, (int)seed + i);
        }
        return new() { mapId = header.mapId, roomId = seed, players = players.Length, connectedPlayers = players };
    }

    /// <summary>Creates the members of a match: each person controls their own side, and one more client controls all computer players.</summary>
    public static MatchMember[] CreateMembers(Result match)
    {
        var seats = match.connectedPlayers.Index().ToLookup(player => long.Max(0, player.Item.user.id), player => (byte)player.Index);
        return [.. seats.Select(own => new MatchMember { person = own.Key, players = [.. own] })];
    }
}
