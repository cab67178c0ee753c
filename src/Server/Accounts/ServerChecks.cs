using Server.People;
using VL2.ServerApi;

namespace Server.Accounts;

/// <summary>What the game asks before anybody signs in: where to go, and whether somebody is there.</summary>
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

    /// <summary>What is different in the game here.</summary>
    public static ContentResponseTO GetContent(GameServer server) => new() { pack = server.rulebook.PackContent() };

    /// <summary>Tells whoever plays on without the server whether they can come back.</summary>
    public static CheckServerResponseTO Check(GameServer server)
    {
        server.caretaker.CheckDoor();
        return new();
    }

    /// <summary>
    /// Shows a game that has come to a new address of this server that it's the one that keeps the player. Another server can pass its own question
    /// on to this one, so only a game that asks for an address of this one gets an answer.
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
