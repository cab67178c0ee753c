using static Server.Economy.Offers;

namespace Server.People;

/// <summary>Somebody who joins the player, and brings their cards.</summary>
public sealed class Hero() : Unique(GiftType.Hero)
{
    internal override bool HasUse(Turn turn, OwnedHero? hero) => turn.person.FindHero(id) == null;

    internal override void Give(Loot loot, OwnedHero? hero)
    {
        base.Give(loot, hero);
        loot.LetCardsJoin();
    }

    internal override bool Take(Turn turn)
    {
        if (turn.person.FindHero(id) != null) return false;
        var hero = new OwnedHero { clientId = id, emotions = [.. turn.economy.start.emotions] };
        turn.person.heroes.Add(hero);
        if (turn.person.activeDays > 0) turn.Offer(Occasion.NewHero, hero); // not for those with whom everybody begins
        return true;
    }
}
