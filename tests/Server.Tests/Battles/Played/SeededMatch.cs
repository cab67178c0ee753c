using Server.Battles;
using VL2.Database;
using static VL2.Managers.Multiplayer.Matching;

namespace Server.Tests.Battles.Played;

/// <summary>Matches as the match server makes them, but between chosen people on a chosen map.</summary>
internal static class SeededMatch
{
    private static readonly Lazy<MatchRecords> loaded = new(MatchRecords.Load);

    public static MatchRecords records => loaded.Value;

    /// <param name="people">The ids of people. They have reached whatever chance says. All other seats of the map are for computer players.</param>
    public static Result Create(string map, long seed, params long[] people)
    {
        var header = records.Get<MapHeader>(header => header.name == map).Single();
        var players = FillByDefault(new(), header.players!, null, seed);
        for (var i = 0; i < people.Length; i++)
        {
            (players[i].isBot, players[i].isRated, players[i].user) = (false, true,
                new() { id = people[i], name = $"Person {i}", hero = new() { clientId = 1 + i } });
            Growth.Give(players[i].user, records, (int)seed + i);
        }
        return new() { mapId = header.mapId, roomId = seed, players = players.Length, connectedPlayers = players };
    }

    /// <summary>Makes those who play: each person leads their own side, and one more client all computer players.</summary>
    public static Member[] CreateMembers(Result match)
    {
        var seats = match.connectedPlayers.Index().ToLookup(player => long.Max(0, player.Item.user.id), player => (byte)player.Index);
        return [.. seats.Select(own => new Member { person = own.Key, players = [.. own] })];
    }
}
