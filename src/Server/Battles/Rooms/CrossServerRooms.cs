using KX.Engine;
using Server.Machines;
using VL2.ServerApi;

namespace Server.Battles.Rooms;

/// <summary>Answers calls about rooms, which can be on other servers.</summary>
internal sealed class CrossServerRooms
{
    /// <summary>
    /// How many maps a player can send to other servers or fetch from them at once. Maps are large, and burden the network between the servers.
    /// </summary>
    private const int MaxMapsAtOnce = 10;

    private readonly MatchServer server;
    private readonly OtherServers otherServers;
    private readonly PlayerRateLimits maps;

    public CrossServerRooms(MatchServer server)
    {
        (this.server, otherServers) = (server, server.gameServer.otherServers);
        maps = new(server.gameServer.clock.GetUnixTime, perSecond: 1, atOnce: MaxMapsAtOnce * RoomMapValidator.Cost);
        otherServers.Answer<ShowRooms, string>(request => Task.FromResult(JSON.Serialize(server.customRooms.ListOpenRooms(request.person))));
        otherServers.Answer<ShowMap, string>(request => Task.FromResult(FindHere(request.mark) ?? ""));
        otherServers.Answer<BroughtMap, string>(async brought =>
        {
            try
            {
                await server.customRooms.UploadMap(brought.person, JSON.Deserialize<MapPackTO>(brought.map)!);
                return "";
            }
            catch (RefusedException refusal)
            {
                return JSON.Serialize(refusal.ToError());
            }
        });
    }

    /// <summary>The open rooms of all servers. Each server has selected and sorted its own, so their lists are interleaved.</summary>
    /// <param name="rules">
    /// The hash of the rules in the player's client, which can't join rooms with other rules; null if the client doesn't send it.
    /// </param>
    public async Task<OpenRoomsTO.RoomTO[]> ListOpenRooms(long person, string? rules)
    {
        var distant = await otherServers.AskAll<ShowRooms, string>(new(person));
        var all = distant.Where(other => CanPlayBy(other.server.rules))
            .Select(other => JSON.Deserialize<OpenRoomsTO.RoomTO[]>(other.answer) ?? [])
            .Prepend(CanPlayBy(server.gameServer.rulebook.mark) ? server.customRooms.ListOpenRooms(person) : []);
        return [.. all.SelectMany(rooms => rooms.Index()).OrderBy(room => room.Index).Select(room => room.Item).Take(CustomRooms.MaxListed)];

        bool CanPlayBy(string theirs) => rules == null || rules == theirs;
    }

    /// <inheritdoc cref="CustomRooms.UploadMap"/>
    public async Task UploadMap(long person, MapPackTO map)
    {
        if (server.customRooms.FindRoomOf(person) == null && server.gameServer.presence.FindServers(person).FirstOrDefault() is > 0 and var place
            && place != otherServers.own)
        {
            CheckRateLimit(person);
            var answer = await otherServers.Ask<BroughtMap, string>(new(person, JSON.Serialize(map)), place);
            if (JSON.Deserialize<Error>(answer) is { } error) throw RefusedException.Of(error);
        }
        else await server.customRooms.UploadMap(person, map);
    }

    /// <summary>A player's own map, as a pack in Base64. Null if no current room or match uses the map.</summary>
    /// <exception cref="RefusedException">The player asks for too many maps.</exception>
    public async Task<string?> FindMap(long person, string hash)
    {
        if (FindHere(hash) is { } map) return map;
        if (otherServers.all.Count == 0) return null;
        CheckRateLimit(person);
        return (await otherServers.AskAll<ShowMap, string>(new(hash))).Select(other => other.answer).FirstOrDefault(found => found != "");
    }

    private void CheckRateLimit(long person)
    {
        if (!maps.Take(person, RoomMapValidator.Cost))
            throw new RefusedException(ErrorCode.NOT_AVAILABLE, "The player asks for too many maps", ErrorKey.AskedTooOften);
    }

    private string? FindHere(string hash) => server.records.packs?.Find(hash)?.pack is { } pack ? Convert.ToBase64String(pack.ToBytes()) : null;

    private sealed record ShowRooms(long person);

    private sealed record ShowMap(string mark);

    private sealed record BroughtMap(long person, string map);
}
