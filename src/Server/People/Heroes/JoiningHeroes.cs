namespace Server.People;

/// <summary>Heroes join at certain levels of the player, and bring their cards.</summary>
internal static class JoiningHeroes
{
    /// <summary>Gives the player all heroes who join up to the player's level and are still missing, with their cards.</summary>
    public static void AddJoiningHeroes(this CallContext context)
    {
        var grant = new RewardGrant(context);
        foreach (var line in context.economy.heroes.all.Where(hero => hero.HasJoinedAt(context.person.GetLevel())))
            if (context.person.FindHero(line.clientId) == null) grant.Add(new Hero { id = line.clientId });
        grant.AddJoiningCards();
        // players aren't told of the heroes with whom they start
        if (!grant.isEmpty && context.person.activeDays > 0) context.person.news.drops.Add(grant.ToRecord());
    }

    /// <summary>Gives the cards that come with the player's heroes.</summary>
    public static void AddJoiningCards(this RewardGrant grant)
    {
        var person = grant.context.person;
        foreach (var card in grant.context.economy.cards.all)
            if (person.FindHero(card.hero) != null && !person.cards.Exists(owned => owned.clientId == card.clientId))
                grant.Add(new Card { id = card.clientId });
    }
}
