using Server.People;
using VL2.ServerApi;

namespace Server.Accounts;

/// <summary>Calls that a client can make before it signs in.</summary>
public static class ServerChecks
{
    public static EntryPointResponseTO EnterAt(GameServer server, Visitor visitor) => new()
    {
        authHost = new Uri(visitor.server).Host,
        safeHost = visitor.server.StartsWith("https:", StringComparison.Ordinal) ? visitor.server : null,
        statHost = server.owner.statistics == null ? null : visitor.server,
        dataHost = server.rulebook.contentMark == null ? null : visitor.server,
        dataMark = server.rulebook.contentMark,
    };

    /// <summary>The content in which this server differs from the game.</summary>
    public static ContentResponseTO GetContent(GameServer server) => new() { pack = server.rulebook.PackContent() };

    /// <summary>Confirms to a client that the server is available.</summary>
    public static CheckServerResponseTO Check(GameServer server)
    {
        server.caretaker.CheckDoor();
        return new();
    }

    /// <summary>
    /// Proves to a client that this server has the player's account. Clients ask for this at an address that they don't know yet. They get a proof
    /// only if that address certainly leads to this server: otherwise, another server could have forwarded the request.
    /// </summary>
    public static async Task<AccountProofTO> Prove(GameServer server, Visitor visitor, AccountProofRequestTO request)
    {
        var proofs = new List<string>();
        if (visitor.sureWays.Contains(request.address))
            foreach (var id in request.userIds)
                if (await server.people.Read(id) is { } person)
                    proofs.AddRange(from key in person.keys.Where(Key.IsGuest)
                                    from way in person.ways ?? [AccountProof.AnyWay]
                                    select AccountProof.Make(Key.GetGuest(key), way, request));
        return new() { proofs = [.. proofs] };
    }
}
