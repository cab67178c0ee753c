namespace Server.People;

/// <summary>A certain card. Players who have it already get a copy instead, or gold if the card needs no more copies.</summary>
public sealed class Card() : UniqueReward(GiftType.Card)
{
    private Copies copies => new() { card = id, count = count };

    internal override int CountUseful(CallContext context, OwnedHero? hero) => Has(context) ? copies.CountUseful(context, hero) : 1;

    internal override Gold GetGold(CallContext context) => copies.GetGold(context);

    internal override void Give(RewardGrant grant, OwnedHero? hero)
    {
        if (Has(grant.context)) grant.Add(copies);
        else base.Give(grant, hero);
    }

    private protected override bool Has(CallContext context) => context.person.cards.Exists(owned => owned.clientId == id);

    private protected override void Take(CallContext context) => context.person.cards.Add(new OwnedCard { clientId = id });
}
