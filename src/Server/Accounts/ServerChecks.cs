using VL2.ServerApi;

namespace Server.Accounts;

/// <summary>What the game asks before anybody signs in: where to go, and whether somebody is there.</summary>
public static class ServerChecks
{
    public static EntryPointResponseTO EnterAt(GameServer server, Visitor visitor) => new()
    {
        authHost = new Uri(visitor.server).Host,
        statHost = server.owner.statistics == null ? null : visitor.server,
        dataHost = server.rulebook.contentMark == null ? null : visitor.server,
        dataMark = server.rulebook.contentMark,
    };

    /// <summary>What is different in the game here.</summary>
    public static ContentResponseTO GetContent(GameServer server) => new() { pack = server.rulebook.packedContent };

    public static CheckServerResponseTO Check() => new();
}
