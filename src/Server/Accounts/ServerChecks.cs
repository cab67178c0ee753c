using VL2.ServerApi;

namespace Server.Accounts;

/// <summary>What the game asks before anybody signs in: where to go, and whether somebody is there.</summary>
public static class ServerChecks
{
    public static EntryPointResponseTO EnterAt(Visitor visitor) => new() { authHost = new Uri(visitor.server).Host };

    public static CheckServerResponseTO Check() => new();
}
