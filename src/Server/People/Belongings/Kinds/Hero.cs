using static Server.Economy.Offers;

namespace Server.People;

/// <summary>A hero who joins the player, together with the hero's own cards.</summary>
public sealed class Hero() : UniqueReward(GiftType.Hero)
{
    internal override void Give(RewardGrant grant, OwnedHero? hero)
    {
        base.Give(grant, hero);
        grant.AddJoiningCards();
    }

    private protected override bool Has(CallContext context) => context.person.FindHero(id) != null;

    private protected override void Take(CallContext context)
    {
        var hero = new OwnedHero { clientId = id, emotions = [.. context.economy.start.emotions] };
        context.person.heroes.Add(hero);
        if (context.person.activeDays > 0) context.Offer(Occasion.NewHero, hero); // not for the heroes that everybody starts with
    }
}
