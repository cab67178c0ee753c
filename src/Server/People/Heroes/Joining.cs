namespace Server.People;

/// <summary>Heroes join when the player is experienced enough, and bring their cards.</summary>
internal static class Joining
{
    /// <summary>Lets in whoever is due, also those whom a new version of the game has brought.</summary>
    public static void LetJoin(this Turn turn)
    {
        var loot = new Loot(turn);
        foreach (var line in turn.economy.heroes.all.Where(hero => hero.HasJoinedAt(turn.person.GetLevel())))
            if (turn.person.FindHero(line.clientId) == null) loot.Add(new Hero { id = line.clientId });
        loot.LetCardsJoin();
        // nobody has to be told whom they begin with
        if (!loot.isEmpty && turn.person.activeDays > 0) turn.person.news.drops.Add(loot.ToRecord());
    }

    /// <summary>Gives the cards that the player's heroes bring along.</summary>
    public static void LetCardsJoin(this Loot loot)
    {
        var person = loot.turn.person;
        foreach (var card in loot.turn.economy.cards.all)
            if (person.FindHero(card.hero) != null && !person.cards.Exists(owned => owned.clientId == card.clientId))
                loot.Add(new Card { id = card.clientId });
    }
}
