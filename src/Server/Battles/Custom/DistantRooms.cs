using Server.Machines;
using VL2.ServerApi;

namespace Server.Battles.Custom;

/// <summary>Calls about rooms can reach any server. What they are about is at the one to which the person's line leads.</summary>
internal sealed class DistantRooms
{
    private readonly MatchServer server;
    private readonly Neighbours neighbours;

    public DistantRooms(MatchServer server)
    {
        (this.server, neighbours) = (server, server.game.neighbours);
        neighbours.Answer<ShowRooms, string>(wish => Task.FromResult(JSON.Serialize(server.customRooms.DescribeOpen(wish.person))));
        neighbours.Answer<ShowMap, string>(wish => Task.FromResult(FindHere(wish.mark) ?? ""));
        neighbours.Answer<BroughtMap, string>(async brought =>
        {
            try
            {
                await server.customRooms.BringMap(brought.person, JSON.Deserialize<MapPackTO>(brought.map)!);
                return "";
            }
            catch (Refusal refusal)
            {
                return JSON.Serialize(refusal.ToError());
            }
        });
    }

    /// <summary>Each server has chosen and ordered its own. So the first ones of all come first.</summary>
    public async Task<OpenRoomsTO.RoomTO[]> DescribeOpen(long person)
    {
        var distant = await neighbours.AskAll<ShowRooms, string>(new(person));
        var all = distant.Select(other => JSON.Deserialize<OpenRoomsTO.RoomTO[]>(other.answer) ?? [])
            .Prepend(server.customRooms.DescribeOpen(person));
        return [.. all.SelectMany(rooms => rooms.Index()).OrderBy(room => room.Index).Select(room => room.Item).Take(CustomRooms.MostListed)];
    }

    /// <inheritdoc cref="CustomRooms.BringMap"/>
    public async Task BringMap(long person, MapPackTO map)
    {
        if (server.customRooms.FindRoomOf(person) == null && server.game.presence.FindServers(person).FirstOrDefault() is > 0 and var place
            && place != neighbours.own)
        {
            var answer = await neighbours.Ask<BroughtMap, string>(new(person, JSON.Serialize(map)), place);
            if (JSON.Deserialize<Error>(answer) is { } error)
                throw new Refusal(error.code, error.text ?? "", Enum.TryParse<ErrorKey>(error.key, out var key) ? key : null);
        }
        else await server.customRooms.BringMap(person, map);
    }

    /// <summary>As text. Null if nobody plays on such a map now.</summary>
    public async Task<string?> FindMap(string mark)
        => FindHere(mark) ?? (await neighbours.AskAll<ShowMap, string>(new(mark))).Select(other => other.answer).FirstOrDefault(map => map != "");

    private string? FindHere(string mark)
        => server.records.packs?.Find(mark)?.pack is { } pack ? Convert.ToBase64String(pack.ToBytes()) : null;

    private sealed record ShowRooms(long person);

    private sealed record ShowMap(string mark);

    private sealed record BroughtMap(long person, string map);
}
