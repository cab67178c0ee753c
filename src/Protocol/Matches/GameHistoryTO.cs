using VL2.Gameplay.Scripts;
using VL2.Managers.Multiplayer;

namespace VL2.ServerApi;

/// <summary>A recorded match that can be played again.</summary>
public sealed class GameHistoryTO : ModelTO
{
    /// <summary>All commands, each as Base64 text, in any order.</summary>
    [HoldsData] public string[]? list;

    /// <summary>Everything from which the match was created: its players, their seats, and the rules.</summary>
    public Matching.Result? match;

    /// <summary>The map as Base64 text, if a player has made it. It is stored here because nobody else may have the map any more.</summary>
    [HoldsData] public string? pack;

    /// <summary>How many ticks were played.</summary>
    public long ticks;

    public static GameHistoryTO Of(Matching.Result match, long ticks, IEnumerable<NetworkPackage> commands)
        => new() { match = match, ticks = ticks, list = [.. commands.Select(command => Convert.ToBase64String(NetworkRPC.Serialize(command)))] };

    /// <exception cref="InvalidDataException">The data contain no match.</exception>
    public MatchScript ToScript()
    {
        if (match == null || list == null) throw new InvalidDataException("There is no match");
        return new()
        {
            matchingResult = match,
            matchingParameters = match.CreateParameters(),
            ticks = ticks,
            commands = [.. list.Select(command => NetworkRPC.Deserialize(Convert.FromBase64String(command)))],
        };
    }
}
