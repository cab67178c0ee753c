using Server.People;

namespace Server.Economy;

/// <summary>How much gold things are worth to players who can't use them, or no longer can. Kinds that aren't listed always have a use.</summary>
public sealed class SurplusGold : IKeyedByKind
{
    private readonly Dictionary<Type, int> kinds = [];

    Type IKeyedByKind.root => typeof(Belonging);

    /// <summary>The gold for a thing, or only for <paramref name="count"/> pieces of it.</summary>
    public int GetGold(Belonging item, int? count = null)
        => int.CreateSaturating((long)kinds.GetValueOrDefault(item.GetType()) * (count ?? item.count));

    /// <summary>The value of each kind is a number: the gold for one piece.</summary>
    Type IKeyedByKind.GetForm(Type kind) => typeof(int);

    void IKeyedByKind.Add(Type kind, object gold) => kinds[kind] = (int)gold;
}
