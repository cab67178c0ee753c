using VL2.ServerApi;

namespace Server.People;

/// <summary>Heroes join when the player is experienced enough, and bring their cards.</summary>
internal static class Joining
{
    /// <summary>Nobody waits for a card, also of those that a new version of the game has brought. They are no news: there are too many.</summary>
    public static void HandOutCards(this Turn turn)
    {
        var (all, owned) = (turn.economy.cards, turn.person.cards);
        if (!all.areThereFromStart || owned.Count == all.all.Length) return;
        foreach (var card in all.all.Where(card => card.needs == null).ExceptBy(owned.Select(card => card.clientId), card => card.clientId).ToArray())
        {
            owned.Add(new OwnedCard { clientId = card.clientId });
            turn.person.hasChanged = true;
        }
    }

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
