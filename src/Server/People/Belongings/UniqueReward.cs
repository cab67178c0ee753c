using KX.Content.Data;
using VL2.ServerApi;

namespace Server.People;

/// <summary>A single thing, such as <c>"border": 4</c>, for players who don't have it yet.</summary>
[ShortForm(nameof(id))]
public abstract class UniqueReward(GiftType type) : Belonging
{
    /// <summary>The number of the thing, or of the hero or campaign to which it belongs.</summary>
    public int id;

    public override CargoTO Show(int hero = 0) => GiftKinds.Make(type, id, 1);

    internal override int CountUseful(CallContext context, OwnedHero? hero) => Has(context) ? 0 : 1;

    internal override void Give(RewardGrant grant, OwnedHero? hero)
    {
        if (Has(grant.context))
        {
            grant.AddGoldFor(this);
            return;
        }
        Take(grant.context);
        grant.AddToAnswer(Show());
        if (count == 1) return;
        var others = Copy();
        others.count--;
        grant.Add(others, hero);
    }

    private protected abstract bool Has(CallContext context);

    /// <summary>Adds the thing to the document of a player who doesn't have it.</summary>
    private protected abstract void Take(CallContext context);
}
