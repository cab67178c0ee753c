namespace Server.People;

/// <summary>Heroes join at certain levels of the player, and bring their cards.</summary>
internal static class JoiningHeroes
{
    /// <summary>Gives the player all heroes who join up to the player's level and are still missing, with their cards.</summary>
    public static void AddJoiningHeroes(this CallContext context)
    {
        var loot = new Loot(context);
        foreach (var line in context.economy.heroes.all.Where(hero => hero.HasJoinedAt(context.person.GetLevel())))
            if (context.person.FindHero(line.clientId) == null) loot.Add(new Hero { id = line.clientId });
        loot.AddJoiningCards();
        // players aren't told of the heroes with whom they start
        if (!loot.isEmpty && context.person.activeDays > 0) context.person.news.drops.Add(loot.ToRecord());
    }

    /// <summary>Gives the cards that come with the player's heroes.</summary>
    public static void AddJoiningCards(this Loot loot)
    {
        var person = loot.context.person;
        foreach (var card in loot.context.economy.cards.all)
            if (person.FindHero(card.hero) != null && !person.cards.Exists(owned => owned.clientId == card.clientId))
                loot.Add(new Card { id = card.clientId });
    }
}
