using Server.Economy;
using VL2.ServerApi;

namespace Server.People;

/// <summary>Gives things to a player, and lists them for the client.</summary>
/// <param name="closed">The feature until whose opening everything is kept; null to give it at once.</param>
internal sealed class RewardGrant(CallContext context, FeatureId? closed = null)
{
    private readonly List<CargoTO> got = [];

    public readonly CallContext context = context;

    /// <summary>The chest that was opened last.</summary>
    public ChestKind chest;

    public bool isEmpty => got.Count == 0;

    /// <summary>For rewards that players take at a feature: if it is still closed, they are kept until it opens.</summary>
    public static RewardGrant For(CallContext context, FeatureId feature) => new(context, context.Keeps(feature) ? feature : null);

    /// <param name="hero">The hero who gets souls and cards, if the reward is for one hero.</param>
    public void Add(Reward reward, OwnedHero? hero = null)
    {
        foreach (var item in LevelShare.ToGold(context, reward)) Add(item, hero);
    }

    /// <inheritdoc cref="Add(Reward, OwnedHero)"/>
    public void Add(Belonging item, OwnedHero? hero = null)
    {
        if (item.count <= 0) return;
        if (closed is { } feature) this.Keep(feature, item);
        else item.Give(this, hero);
    }

    /// <summary>Gives gold in place of something that the player can't use.</summary>
    /// <param name="count">How many pieces become gold; null for all.</param>
    public void AddGoldFor(Belonging item, int? count = null) => Add(new Gold { count = context.economy.worth.GetGold(item, count) });

    /// <summary>Adds a thing to the answer. It must already be in the player's document.</summary>
    public void AddToAnswer(CargoTO thing) => got.Add(thing);

    /// <inheritdoc cref="AddToAnswer(CargoTO)"/>
    public void AddToAnswer(GiftType type, int id, int count = 1) => got.Add(GiftKinds.Make(type, id, count));

    public DropItemResponseTO ToRecord() => new() { chestId = (int)chest, slots = GiftKinds.Sum(got) };

    /// <summary>Everything that the player got, as a single drop; empty if there was nothing.</summary>
    public DropItemResponseTO[] ToDrops() => isEmpty ? [] : [ToRecord()];
}
