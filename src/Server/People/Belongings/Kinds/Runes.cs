using VL2.ServerApi;

namespace Server.People;

/// <summary>Runes pay for the account's skill tree. Those that it can't use any more become gold.</summary>
public sealed class Runes() : Money(Currency.Runes)
{
    internal override int CountUseful(CallContext context, OwnedHero? hero)
        => context.NeverOpens(FeatureId.Knowledge) ? 0
            : Math.Clamp(context.person.tree.CountMissing(context.economy.accountTree) - context.person.balance.GetValueOrDefault(currency), 0,
                count);

    internal override void Give(RewardGrant grant, OwnedHero? hero)
    {
        var needed = CountUseful(grant.context, hero);
        if (needed > 0) Give(grant, needed);
        grant.AddGoldFor(this, count - needed);
    }
}
