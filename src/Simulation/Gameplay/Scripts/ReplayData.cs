using System.Text.Json;
using System.Text.Json.Serialization;
using VL2.Gameplay.Modules.Network;
using VL2.Managers.Multiplayer;

namespace VL2.Gameplay.Scripts;

/// <summary>Everything that a replay needs besides the game data: players, map, rules, seed and all commands.</summary>
public sealed record ReplayData
{
    /// <summary>The maximum number of ticks of a match: two hours.</summary>
    public const long MaxTicks = 2 * 60 * 60 * 1000 / Module.ONE_TICK_TIME_MS;

    private static readonly JsonSerializerOptions format = new()
    {
        IncludeFields = true,
        WriteIndented = true,
        UnmappedMemberHandling = JsonUnmappedMemberHandling.Disallow,
        RespectNullableAnnotations = true,
        Converters = { new JsonStringEnumConverter(), new CommandConverter() },
    };

    public required Matching.Parameters matchingParameters { get; init; }

    /// <summary>The map, the players, their heroes, the rules of the match and its seed.</summary>
    public required Matching.Result matchingResult { get; init; }
    public BattleStartParameters startParameters { get; init; }
    public bool isCampaign { get; init; }

    /// <summary>The number of ticks played.</summary>
    public long ticks { get; init; }

    /// <summary>All commands, in the order in which they were executed.</summary>
    public IReadOnlyList<NetworkPackage> commands { get; init; } = [];

    public static ReplayData Of(Battle battle) => new()
    {
        matchingParameters = battle.setup.matchingParameters,
        matchingResult = battle.setup.matchingResult,
        startParameters = battle.setup.startParameters,
        isCampaign = battle.setup.isCampaign,
        ticks = battle.tick,
        commands = battle.network.playedCommands,
    };

    /// <summary>Parses a script. Throws <see cref="JsonException"/> if the text is invalid.</summary>
    public static ReplayData Parse(string text)
        => JsonSerializer.Deserialize<ReplayData>(text, format) ?? throw new JsonException("A script can't be null");

    /// <param name="battle">A match created from this script, with <see cref="Battle.Mode.Replay"/>.</param>
    public void PlayIn(Battle battle)
    {
        battle.network.LoadHistoryPackages(ticks, commands);
        while (battle.tick < ticks) battle.AdvanceTick();
        battle.network.PlayLastCommands();
    }

    public override string ToString() => JsonSerializer.Serialize(this, format);
}

/// <summary>Writes each command on its own line. Reading throws an exception for unknown commands.</summary>
internal sealed class CommandConverter : JsonConverter<NetworkPackage>
{
    private static readonly JsonSerializerOptions format = new()
    {
        RespectNullableAnnotations = true,
        RespectRequiredConstructorParameters = true,
        Converters = { new JsonStringEnumConverter() },
    };

    public override void Write(Utf8JsonWriter writer, NetworkPackage command, JsonSerializerOptions options)
    {
        var (header, group, id, name, arguments) = command;
        var line = new Line(header.tick, header.playerIndex, header.playerOrder, group, id, name, arguments);
        writer.WriteRawValue($"\n    {JsonSerializer.Serialize(line, format)}");
    }

    public override NetworkPackage Read(ref Utf8JsonReader reader, Type type, JsonSerializerOptions options)
    {
        var line = JsonSerializer.Deserialize<Line>(ref reader, format) ?? throw new JsonException("A command can't be null");
        var types = CommandTable.FindParameters(line.command) ?? throw new JsonException($"There is no command {line.command}");
        if (line.arguments.Length != types.Count) throw new JsonException($"{line.command} has {types.Count} arguments");
        var arguments = types.Select((wanted, i) => (line.arguments[i] as JsonElement?)?.Deserialize(wanted));
        return new(new(line.tick, line.player, line.order), line.group, line.id, line.command, [.. arguments]);
    }

    /// <param name="player">The index of the player who gives the command.</param>
    /// <param name="order">The position among the commands that the same machine gives for this tick.</param>
    /// <param name="id">The id of the target within its group.</param>
    private sealed record Line(long tick, byte player, ushort order, NetworkGroup group, ushort id, string command, object?[] arguments);
}
