using VL2.ServerApi;

namespace Server.People;

/// <summary>
/// A certain look, such as <c>"skin": { "id": 4, "look": 3 }</c> for hero 4. Without an id, it is for the hero who gets the reward.
/// </summary>
public sealed class Skin() : UniqueReward(GiftType.SkinHero)
{
    /// <summary>What it changes: the hero, or the soldiers or the houses of that hero's people.</summary>
    public GiftType of = GiftType.SkinHero;

    /// <summary>The index of the look, from 1.</summary>
    public int look;

    public override CargoTO Show(int hero = 0) => GiftKinds.Make(of, id > 0 ? id : hero, look);

    internal override int CountUseful(CallContext context, OwnedHero? hero)
    {
        var own = For(hero);
        return !own.Has(context) && own.Find(context).IsFor(context) ? 1 : 0;
    }

    internal override void Give(RewardGrant grant, OwnedHero? hero)
    {
        var own = For(hero);
        if (own == this) base.Give(grant, hero);
        else own.Give(grant, hero);
    }

    private protected override bool Has(CallContext context) => context.person.wardrobe.Has(Find(context));

    private protected override void Take(CallContext context) => context.person.wardrobe.Add(Find(context));

    private Skin For(OwnedHero? hero) => id > 0 || hero == null ? this : new() { id = hero.clientId, of = of, look = look };

    private SkinDefinition Find(CallContext context)
        => of == GiftType.SkinHero && context.server.records.FindHero(id) is { } hero && hero.skin?.Find(look) is { } skin
            ? SkinDefinition.Of(hero, skin) : new(of, SkinDefinition.FindOwner(of, context.server.records, id), look);
}
