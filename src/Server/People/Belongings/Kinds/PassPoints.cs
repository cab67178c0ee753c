using VL2.ServerApi;
using Type = VL2.ServerApi.Gifts.Type;

namespace Server.People;

/// <summary>They lead on along the road of the season's pass.</summary>
public sealed class PassPoints : Belonging
{
    public override CargoTO Show(int hero = 0) => GiftTable.Make(Type.ChallengePoint, ChallengesTO.BattlePass, count);

    internal override void Give(Loot loot, OwnedHero? hero)
    {
        loot.turn.person.season.passPoints += count;
        loot.Tell(Show());
    }
}
