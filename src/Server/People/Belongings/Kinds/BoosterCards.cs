using VL2.ServerApi;

namespace Server.People;

/// <summary>Random boosters for a running event, or else for one that begins soon. Boosters that the player can't use become gold.</summary>
public sealed class BoosterCards : Belonging
{
    public override CargoTO Show(int hero = 0) => GiftKinds.Make(GiftType.Booster, 0, count);

    internal override int CountUseful(CallContext context, OwnedHero? hero) => Math.Min(count, BoostersPart.FindNext(context)?.room ?? 0);

    internal override void Give(Loot loot, OwnedHero? hero)
    {
        var useful = CountUseful(loot.context, hero);
        if (useful > 0) BoostersPart.FindNext(loot.context)!.Bake(useful, loot);
        loot.AddGoldFor(this, count - useful);
    }
}
