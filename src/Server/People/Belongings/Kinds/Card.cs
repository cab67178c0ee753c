namespace Server.People;

/// <summary>A certain card. Whoever has it gets a copy.</summary>
public sealed class Card() : Unique(GiftType.Card)
{
    internal override void Give(Loot loot, OwnedHero? hero)
    {
        if (Take(loot.turn)) loot.Tell(Show());
        else loot.Add(new Copies { card = id });
    }

    internal override bool Take(Turn turn)
    {
        if (turn.person.cards.Exists(owned => owned.clientId == id)) return false;
        turn.person.cards.Add(new OwnedCard { clientId = id });
        return true;
    }
}
