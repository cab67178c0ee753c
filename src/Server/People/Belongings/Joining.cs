using VL2.ServerApi;

namespace Server.People;

/// <summary>Heroes join when the player is experienced enough, and bring their cards.</summary>
internal static class Joining
{
    /// <summary>Also lets those in whom a new version of the game has brought.</summary>
    public static void LetJoin(this Turn turn)
    {
        var loot = new Loot(turn);
        foreach (var hero in turn.economy.heroes.all)
            if (hero.unlockLevel <= turn.person.GetLevel() && turn.person.FindHero(hero.clientId) == null) loot.AddHero(hero.clientId);
        LetCardsJoin(turn, loot);
        // nobody has to be told whom they begin with
        if (!loot.isEmpty && turn.person.activeDays > 0) turn.person.news.drops.Add(loot.ToRecord());
    }

    public static DropItemResponseTO LetJoin(this Turn turn, int hero)
    {
        var loot = new Loot(turn);
        loot.AddHero(hero);
        LetCardsJoin(turn, loot);
        return loot.ToRecord();
    }

    private static void LetCardsJoin(Turn turn, Loot loot)
    {
        foreach (var card in turn.economy.cards.all)
        {
            if (card.needs != null || turn.person.FindHero(card.hero) == null) continue;
            if (turn.person.cards.Exists(owned => owned.clientId == card.clientId)) continue;
            loot.AddCard(card.clientId);
        }
    }
}
