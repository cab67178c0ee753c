using VL2.ServerApi;

namespace Server.People;

/// <summary>A hero's pass for one rank. It opens the additional rewards on the part of the hero's road that belongs to this rank.</summary>
public sealed class RankPass() : UniqueReward(GiftType.HeroTRPass)
{
    /// <summary>The rank, from 1. The id of the pass is the number of the hero.</summary>
    public int rank;

    public override CargoTO Show(int hero = 0) => GiftKinds.Make(GiftType.HeroTRPass, id, rank);

    /// <summary>Also true if the player doesn't have the hero, since the pass is of no use then.</summary>
    private protected override bool Has(CallContext context) => context.person.FindHero(id)?.passes.Contains(rank) != false;

    private protected override void Take(CallContext context) => context.person.FindHero(id)!.passes.Add(rank);
}
