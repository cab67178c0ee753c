using VL2.ServerApi;

namespace Server.People;

/// <summary>Runes pay for the account's skill tree. Those that it can't use any more become gold.</summary>
public sealed class Runes() : Money(Currency.Runes)
{
    internal override int CountUseful(Turn turn, OwnedHero? hero)
        => Math.Clamp(turn.person.tree.CountMissing(turn.economy.accountTree) - turn.person.balance.GetValueOrDefault(currency), 0, count);

    internal override void Give(Loot loot, OwnedHero? hero)
    {
        var needed = CountUseful(loot.turn, hero);
        if (needed > 0) Give(loot, needed);
        loot.AddGoldFor(this, count - needed);
    }
}
