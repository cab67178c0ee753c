using VL2.Gameplay.Scripts;
using VL2.Managers.Multiplayer;

namespace VL2.ServerApi;

/// <summary>A recorded match that can be replayed.</summary>
public sealed class GameHistoryTO : ModelTO
{
    /// <summary>All commands of the match, each as Base64 text.</summary>
    [NotTruncated] public string[]? list;

    /// <summary>The players, seats, rules and other data from which the match was created.</summary>
    public Matching.Result? match;

    /// <summary>The map as Base64 text, if it was made by a player. It is stored here because it may no longer exist anywhere else.</summary>
    [NotTruncated] public string? pack;

    /// <summary>How many ticks were played.</summary>
    public long ticks;

    public static GameHistoryTO Of(Matching.Result match, long ticks, IEnumerable<NetworkPackage> commands)
        => new() { match = match, ticks = ticks, list = [.. commands.Select(command => Convert.ToBase64String(NetworkRPC.Serialize(command)))] };

    /// <exception cref="InvalidDataException">The data contain no match.</exception>
    public ReplayData ToScript()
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
