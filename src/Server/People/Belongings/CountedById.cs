using VL2.ServerApi;

namespace Server.People;

/// <summary>Things of several sorts, each with a count of its own, such as <c>"shards": { "id": 2, "count": 10 }</c>.</summary>
/// <param name="place">Returns the counts in the player's document.</param>
public abstract class CountedById(GiftType type, Func<Person, Dictionary<int, int>> place) : Belonging
{
    /// <summary>The number of the sort.</summary>
    public int id;

    public override CargoTO Show(int hero = 0) => GiftKinds.Make(type, id, count);

    internal override void Give(RewardGrant grant, OwnedHero? hero)
    {
        var useful = CountUseful(grant.context, hero);
        if (useful > 0) Put(grant, useful);
        grant.AddGoldFor(this, count - useful);
    }

    private void Put(RewardGrant grant, int count)
    {
        var owned = place(grant.context.person);
        owned[id] = owned.GetValueOrDefault(id) + count;
        grant.AddToAnswer(GiftKinds.Make(type, id, count));
    }
}
