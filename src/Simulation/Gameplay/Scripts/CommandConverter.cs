using System.Text.Json;
using System.Text.Json.Serialization;
using VL2.Managers.Multiplayer;

namespace VL2.Gameplay.Scripts;

/// <summary>Writes each command on a line of its own, and reads only those that the game knows.</summary>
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

    /// <param name="player">Who gives the command.</param>
    /// <param name="order">The place of the command among those of the same tick.</param>
    /// <param name="id">Whom it addresses, within the group.</param>
    private sealed record Line(long tick, byte player, ushort order, NetworkGroup group, ushort id, string command, object?[] arguments);
}
