using System.Collections.Frozen;
using System.Text.Json;
using System.Text.Json.Serialization;
using KX.Content.Data;
using VL2.ServerApi;

namespace Server.People;

/// <summary>
/// Things of one kind that players can get. Each kind is a subclass in <c>Kinds</c>, and is found by reflection. The economy's tables refer to it by
/// the name of its class, such as <c>"souls": 3</c>.
/// </summary>
[ShortForm(nameof(count))]
public abstract class Belonging
{
    /// <summary>All kinds, by their names.</summary>
    public static readonly FrozenDictionary<string, Type> kinds = typeof(Belonging).Assembly.GetTypes()
        .Where(type => !type.IsAbstract && type.IsSubclassOf(typeof(Belonging))).ToFrozenDictionary(GetName);

    public int count = 1;

    /// <summary>A text about just this reward, which players see instead of the usual one for its kind.</summary>
    public string? text;

    /// <summary>The highest allowed <see cref="count"/> in one reward.</summary>
    internal virtual int maxCount => 1_000_000;

    [JsonIgnore] public string name => GetName(GetType());

    /// <summary>The description for clients, which is the same for all players.</summary>
    /// <param name="hero">The number of the hero whom the reward is for; 0 for none.</param>
    public abstract CargoTO Show(int hero = 0);

    /// <summary>The description for this player's client, which can differ from that for other players.</summary>
    internal virtual CargoTO Show(CallContext context, int hero) => Show(hero);

    /// <summary>How many of these things the player can still use.</summary>
    /// <param name="hero">The hero whom the reward is for, if any.</param>
    internal virtual int CountUseful(CallContext context, OwnedHero? hero) => count;

    /// <summary>The gold that a player gets instead of these things if none of them is of use.</summary>
    internal virtual Gold GetGold(CallContext context) => new() { count = context.economy.worth.GetGold(this) };

    /// <summary>Whether the player can still use all of these things.</summary>
    internal bool HasUse(CallContext context, OwnedHero? hero) => CountUseful(context, hero) >= count;

    /// <summary>Whether both are of the same kind, and clients would show them as one thing.</summary>
    internal bool IsLike(Belonging other) => GetType() == other.GetType() && GiftKinds.Sum([Show(), other.Show()]).Length == 1;

    /// <summary>Adds more things of the same kind.</summary>
    internal virtual void Join(Belonging more) => count = int.CreateSaturating((long)count + more.count);

    /// <summary>A copy that can be changed. The original belongs to the economy, which is the same for all players.</summary>
    internal Belonging Copy() => (Belonging)MemberwiseClone();

    /// <summary>Adds these things to the player's document and to the answer.</summary>
    /// <param name="hero">The hero whom the reward is for, if any.</param>
    internal abstract void Give(RewardGrant grant, OwnedHero? hero);

    private static string GetName(Type kind) => JsonNamingPolicy.CamelCase.ConvertName(kind.Name);
}
