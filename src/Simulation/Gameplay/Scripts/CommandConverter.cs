using System.Text.Json;
using System.Text.Json.Serialization;
using VL2.Managers.Multiplayer;

namespace VL2.Gameplay.Scripts;

/// <summary>
/// Writes a command on one line: tick, player, order within the tick, group and number of the object, name and arguments. Only
/// commands that the game knows can be read.
/// </summary>
internal sealed class CommandConverter : JsonConverter<NetworkPackage>
{
    public override void Write(Utf8JsonWriter writer, NetworkPackage package, JsonSerializerOptions options)
    {
        object[] line =
        [
            package.header.tick, package.header.playerIndex, package.header.playerOrder,
            $"{package.networkGroup}", package.networkId, package.methodName, package.parameters,
        ];
        writer.WriteRawValue($"\n    {JsonSerializer.Serialize(line)}");
    }

    public override NetworkPackage Read(ref Utf8JsonReader reader, Type type, JsonSerializerOptions options)
    {
        var line = JsonSerializer.Deserialize<JsonElement[]>(ref reader);
        if (line is not [var tick, var player, var order, var group, var id, var name, { ValueKind: JsonValueKind.Array } arguments])
            throw new JsonException("A command has seven parts");
        var command = CommandTable.Find(name.GetString()!) ?? throw new JsonException($"There is no command {name}");
        if (arguments.GetArrayLength() != command.parameterTypes.Count) throw new JsonException($"{name} has {command.parameterTypes.Count} arguments");
        return new(new(tick.GetInt64(), player.GetByte(), order.GetUInt16()), Enum.Parse<NetworkGroup>(group.GetString()!), id.GetUInt16(),
            command.name, [.. command.parameterTypes.Select((wanted, i) => arguments[i].Deserialize(wanted))]);
    }
}
