using VL2.ServerApi;

namespace Server.People;

/// <summary>Points for the road of the season's pass.</summary>
public sealed class PassPoints : Belonging
{
    public override CargoTO Show(int hero = 0) => GiftKinds.Make(GiftType.ChallengePoint, ChallengesTO.BattlePass, count);

    internal override void Give(RewardGrant grant, OwnedHero? hero)
    {
        grant.context.person.season.passPoints += count;
        grant.AddToAnswer(Show());
    }
}
