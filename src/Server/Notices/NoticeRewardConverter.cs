using System.Text.Json;
using System.Text.Json.Serialization;
using KX.Content.Data;
using Server.Economy;

namespace Server.Notices;

/// <summary>Reads rewards as they are written in <c>content/economy</c>.</summary>
internal sealed class NoticeRewardConverter : JsonConverter<Reward>
{
    public override Reward Read(ref Utf8JsonReader reader, Type type, JsonSerializerOptions options)
    {
        using var text = JsonDocument.ParseValue(ref reader);
        var reward = EconomyReader.ReadReward(DataFile.Parse(JsonSerializer.SerializeToUtf8Bytes(text.RootElement), "reward"), out var faults);
        return faults.Count == 0 && reward != null ? reward : throw new JsonException(string.Join('\n', faults));
    }

    public override void Write(Utf8JsonWriter writer, Reward reward, JsonSerializerOptions options) => throw new NotSupportedException();
}
