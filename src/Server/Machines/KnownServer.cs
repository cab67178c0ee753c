using KX.Engine;

namespace Server.Machines;

/// <summary>What servers know about each other.</summary>
/// <param name="number">The number of the server. No two ever have the same.</param>
/// <param name="host">The name by which clients and other servers reach it directly, together with the port.</param>
/// <param name="rules">The hash of the rules by which matches are played there: <see cref="VL2.Database.RulesMark"/>.</param>
/// <param name="people">How many people have the game open there.</param>
/// <param name="isEnding">Whether it accepts nobody new.</param>
public sealed record KnownServer(int number, string host, int port, string rules, int people, bool isEnding)
{
    /// <summary>
    /// The version number of this program. Each release has a higher one. It can be changed before the server starts, to try out what a newer program
    /// does.
    /// </summary>
    public static int OwnProgram { get; set; } = ProductInfo.VERSION.number;

    public int program { get; init; } = OwnProgram;

    /// <summary>From how many players on newcomers go to the next server.</summary>
    public int mostPeople { get; init; } = int.MaxValue;

    /// <summary>
    /// The hash of everything that players find there, beside the rules: <see cref="Rulebook.wholeMark"/>. Null from older servers.
    /// </summary>
    public string? content { get; init; }

    internal bool isFull => people >= mostPeople;
}
