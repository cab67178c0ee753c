using VL2.ServerApi;

namespace Server.People;

/// <summary>The pass of one rank: what lies beside that part of a hero's road comes with it.</summary>
public sealed class RankPass() : Unique(GiftType.HeroTRPass)
{
    /// <summary>The rank of the hero whose number the pass has, from 1.</summary>
    public int rank;

    public override CargoTO Show(int hero = 0) => GiftTable.Make(GiftType.HeroTRPass, id, rank);

    /// <summary>Nobody has a use for it without the hero.</summary>
    private protected override bool Has(Turn turn) => turn.person.FindHero(id)?.passes.Contains(rank) != false;

    private protected override void Take(Turn turn) => turn.person.FindHero(id)!.passes.Add(rank);
}
