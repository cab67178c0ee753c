using KX.Engine;

namespace Server.Machines;

/// <summary>What servers know about each other.</summary>
/// <param name="number">The number of the server. No two ever have the same.</param>
/// <param name="host">The host name or IP address by which clients reach it.</param>
/// <param name="rules">The hash of the rules by which matches are played there: <see cref="VL2.Database.RulesHash"/>.</param>
/// <param name="people">How many people have the game open there.</param>
/// <param name="isEnding">Whether the server refuses new rooms and new searches for matches.</param>
public sealed record ServerInfo(int number, string host, int port, string rules, int people, bool isEnding)
{
    /// <summary>
    /// The release number of this program. Each release has a higher one. Tests can raise it before the server starts, to try out servers with
    /// different versions.
    /// </summary>
    public static int OwnProgram { get; set; } = ProductInfo.ReleaseNumber;

    public int program { get; init; } = OwnProgram;

    /// <summary>From this number of players on, new ones are sent to another server if one has room.</summary>
    public int mostPeople { get; init; } = int.MaxValue;

    /// <summary>
    /// The hash of the prices, the rewards and the owner's changes there: <see cref="Rulebook.fullHash"/>. Null from older servers.
    /// </summary>
    public string? content { get; init; }

    /// <inheritdoc cref="VL2.ServerApi.ChooseGameServerResponseTO.certificate"/>
    public string? certificate { get; init; }

    internal bool isFull => people >= mostPeople;
}
