using VL2.ServerApi;

namespace Server.People;

/// <summary>For the player's own tree. Those that it can't use any more become gold.</summary>
public sealed class Runes() : Money(Currency.Runes)
{
    internal override void Give(Loot loot, OwnedHero? hero)
    {
        var (person, tree) = (loot.turn.person, loot.turn.economy.accountTree);
        var needed = Math.Clamp(person.tree.CountMissing(tree) - person.balance.GetValueOrDefault(currency), 0, count);
        if (needed > 0) Give(loot, needed);
        loot.AddGoldFor(this, count - needed);
    }
}
