using KX.Content.Data;
using VL2.Database.Values;
using VL2.ServerApi;

namespace Server.People;

/// <summary>The pass of a season. With it, some of the season's quests open earlier.</summary>
[ShortForm(nameof(levels))]
public sealed class Pass() : UniqueReward(GiftType.EventPass)
{
    /// <summary>How many levels of the season's road the pass includes.</summary>
    [Limits(0, 1000)] public int levels;

    /// <summary>Whether this is the pass of the next season instead of the current one.</summary>
    internal bool isNext { get; init; }

    public override CargoTO Show(int hero = 0) => GiftKinds.Make(GiftType.EventPass, ChallengesTO.BattlePass, levels);

    internal override void Give(RewardGrant grant, OwnedHero? hero)
    {
        base.Give(grant, hero);
        if (!isNext) grant.Add(new PassPoints { count = levels * grant.context.economy.seasonPass.levelPoints });
    }

    private protected override bool Has(CallContext context) => isNext ? context.person.season.hasNextPass : context.person.season.hasPass;

    private protected override void Take(CallContext context)
    {
        var season = context.person.season;
        if (isNext)
        {
            season.hasNextPass = true;
            season.nextLevels = levels;
            return;
        }
        season.hasPass = true;
        new QuestGiver(context).Open();
    }
}
