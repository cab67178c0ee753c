using VL2.ServerApi;

namespace Server.People;

/// <summary>Random boosters for a running event, or else for one that begins soon. Boosters that the player can't use become gold.</summary>
public sealed class BoosterCards : Belonging
{
    public override CargoTO Show(int hero = 0) => GiftKinds.Make(GiftType.Booster, 0, count);

    internal override int CountUseful(CallContext context, OwnedHero? hero) => Math.Min(count, BoostersPart.FindNext(context)?.room ?? 0);

    internal override void Give(RewardGrant grant, OwnedHero? hero)
    {
        var useful = CountUseful(grant.context, hero);
        if (useful > 0) BoostersPart.FindNext(grant.context)!.Bake(useful, grant);
        grant.AddGoldFor(this, count - useful);
    }
}
