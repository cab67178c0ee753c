using System.Collections;
using System.Text.Json;
using System.Text.Json.Serialization;
using Server.People;
using VL2.ServerApi;

namespace Server.Economy;

/// <summary>A list of things of some kind with their counts, such as a reward or a price.</summary>
public abstract class Amounts<T> : IKeyedByKind, IEnumerable<T> where T : Belonging
{
    private readonly List<T> all = [];

    Type IKeyedByKind.root => typeof(T);

    /// <summary>Adds something, unless its count is 0: lists in the game would show an empty place for it.</summary>
    public void Add(T some)
    {
        if (some.count > 0) all.Add(some);
    }

    public int CountOf<TKind>() where TKind : T => all.OfType<TKind>().Sum(some => some.count);

    public IEnumerator<T> GetEnumerator() => all.GetEnumerator();

    IEnumerator IEnumerable.GetEnumerator() => GetEnumerator();

    Type IKeyedByKind.GetForm(Type kind) => kind;

    void IKeyedByKind.Add(Type kind, object value) => Add((T)value);
}

/// <summary>Everything that a player gets at once.</summary>
[JsonConverter(typeof(RewardJsonConverter))]
public sealed class Reward : Amounts<Belonging>
{
    /// <summary>Adds something to what the reward already contains of its kind.</summary>
    internal void Join(Belonging item)
    {
        if (this.FirstOrDefault(item.IsLike) is { } same) same.Join(item);
        else Add(item.Copy());
    }
}

/// <summary>Everything that has to be paid for something.</summary>
public sealed class Price : Amounts<Money>
{
    /// <summary>The price as the client reads it: empty if it is free.</summary>
    public CostTO[] Show() => [.. from part in this select new CostTO { currency = new(part.currency, part.count) }];
}

/// <summary>Converts rewards in saved documents. Kinds that no longer exist are left out when reading.</summary>
internal sealed class RewardJsonConverter : JsonConverter<Reward>
{
    /// <summary>Finds the fields of each kind by reflection, since the generated code for documents doesn't know the kinds.</summary>
    private static readonly JsonSerializerOptions format
        = new() { IncludeFields = true, DefaultIgnoreCondition = JsonIgnoreCondition.WhenWritingNull };

    public override void Write(Utf8JsonWriter writer, Reward reward, JsonSerializerOptions options)
    {
        writer.WriteStartObject();
        foreach (var item in reward)
        {
            writer.WritePropertyName(item.name);
            JsonSerializer.Serialize(writer, item, item.GetType(), format);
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
            if (Belonging.kinds.TryGetValue(name, out var kind)) reward.Add((Belonging)JsonSerializer.Deserialize(ref reader, kind, format)!);
            else reader.Skip();
        }
        return reward;
    }
}
