using System.Text.Json;
using System.Text.Json.Serialization;
using Server.People;

namespace Server.Economy;

/// <summary>Writes rewards into what is saved, and finds all kinds in them again. What nobody can get any more is left out.</summary>
internal sealed class RewardConverter : JsonConverter<Reward>
{
    public override void Write(Utf8JsonWriter writer, Reward reward, JsonSerializerOptions options)
    {
        writer.WriteStartObject();
        if (reward.needs is { } needs) writer.WriteString(nameof(Row.needs), needs.ToString());
        foreach (var some in reward)
        {
            writer.WritePropertyName(some.name);
            JsonSerializer.Serialize(writer, some, some.GetType(), options);
        }
        writer.WriteEndObject();
    }

    public override Reward Read(ref Utf8JsonReader reader, Type type, JsonSerializerOptions options)
    {
        var reward = new Reward();
        while (reader.Read() && reader.TokenType == JsonTokenType.PropertyName)
        {
            var name = reader.GetString()!;
            reader.Read();
            if (name == nameof(Row.needs)) reward.needs = Enum.TryParse<Unbuilt>(reader.GetString(), out var needs) ? needs : null;
            else if (Belonging.kinds.TryGetValue(name, out var kind)) reward.Add((Belonging)JsonSerializer.Deserialize(ref reader, kind, options)!);
            else reader.Skip();
        }
        return reward;
    }
}
