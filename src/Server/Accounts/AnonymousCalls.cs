using Server.People;
using VL2.ServerApi;

namespace Server.Accounts;

/// <summary>Calls that a client can make before it signs in.</summary>
public static class AnonymousCalls
{
    public static EntryPointResponseTO GetEntryPoint(GameServer server, CallOrigin callOrigin) => new()
    {
        authHost = new Uri(callOrigin.server).Host,
        safeHost = callOrigin.server.StartsWith("https:", StringComparison.Ordinal) ? callOrigin.server : null,
        statHost = server.owner.statistics == null ? null : callOrigin.server,
        dataHost = server.rulebook.contentHash == null ? null : callOrigin.server,
        dataMark = server.rulebook.contentHash,
    };

    /// <summary>The content in which this server differs from the game.</summary>
    public static ContentResponseTO GetContent(GameServer server) => new() { pack = server.rulebook.PackContent() };

    /// <summary>Confirms to a client that the server is available.</summary>
    public static CheckServerResponseTO CheckServer(GameServer server)
    {
        server.maintenance.CheckOpen();
        return new();
    }

    /// <summary>
    /// Proves to a client that this server has the player's account. Clients ask for this at an address that they don't know yet. They get a proof
    /// only if that address certainly leads to this server: otherwise, another server could have forwarded the request.
    /// </summary>
    public static async Task<AccountProofTO> ProveAccount(GameServer server, CallOrigin callOrigin, AccountProofRequestTO request)
    {
        var proofs = new List<string>();
        if (callOrigin.verifiedAddresses.Contains(request.address))
            foreach (var id in request.userIds)
                if (await server.players.Read(id) is { } person)
                    proofs.AddRange(from key in person.keys.Where(Key.IsGuest)
                                    from address in person.ways ?? [AccountProof.AnyWay]
                                    select AccountProof.Make(Key.GetGuest(key), address, request));
        return new() { proofs = [.. proofs] };
    }
}
