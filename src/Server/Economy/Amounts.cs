using System.Collections;
using System.Text.Json;
using System.Text.Json.Serialization;
using Server.People;
using VL2.ServerApi;

namespace Server.Economy;

/// <summary>How much there is of some kinds of things.</summary>
public abstract class Amounts<T> : IKinds, IEnumerable<T> where T : Belonging
{
    private readonly List<T> all = [];

    Type IKinds.root => typeof(T);

    /// <summary>Adds something, unless there is nothing of it: whoever shows all parts would leave a place for it.</summary>
    public void Add(T some)
    {
        if (some.count > 0) all.Add(some);
    }

    public int CountOf<TKind>() where TKind : T => all.OfType<TKind>().Sum(some => some.count);

    public IEnumerator<T> GetEnumerator() => all.GetEnumerator();

    IEnumerator IEnumerable.GetEnumerator() => GetEnumerator();

    Type IKinds.GetForm(Type kind) => kind;

    void IKinds.Add(Type kind, object value) => Add((T)value);
}

/// <summary>What somebody gets, all of it together.</summary>
[JsonConverter(typeof(RewardConverter))]
public sealed class Reward : Amounts<Belonging>;

/// <summary>What something costs, all of it together.</summary>
public sealed class Price : Amounts<Money>
{
    /// <summary>The price as the game reads it: empty for what is free.</summary>
    public CostTO[] Show() => [.. from part in this select new CostTO { currency = new(part.currency, part.count) }];
}

/// <summary>Writes rewards into what is saved, and finds all kinds in them again. What nobody can get any more is left out.</summary>
internal sealed class RewardConverter : JsonConverter<Reward>
{
    public override void Write(Utf8JsonWriter writer, Reward reward, JsonSerializerOptions options)
    {
        writer.WriteStartObject();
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
            if (Belonging.kinds.TryGetValue(name, out var kind)) reward.Add((Belonging)JsonSerializer.Deserialize(ref reader, kind, options)!);
            else reader.Skip();
        }
        return reward;
    }
}
