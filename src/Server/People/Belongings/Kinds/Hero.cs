using static Server.Economy.Offers;

namespace Server.People;

/// <summary>A hero who joins the player, together with the hero's own cards.</summary>
public sealed class Hero() : Unique(GiftType.Hero)
{
    internal override void Give(Loot loot, OwnedHero? hero)
    {
        base.Give(loot, hero);
        loot.LetCardsJoin();
    }

    private protected override bool Has(Turn turn) => turn.person.FindHero(id) != null;

    private protected override void Take(Turn turn)
    {
        var hero = new OwnedHero { clientId = id, emotions = [.. turn.economy.start.emotions] };
        turn.person.heroes.Add(hero);
        if (turn.person.activeDays > 0) turn.Offer(Occasion.NewHero, hero); // not for the heroes that everybody starts with
    }
}
