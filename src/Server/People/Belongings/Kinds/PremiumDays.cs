using VL2.ServerApi;

namespace Server.People;

/// <summary>Days of premium, which brings more gold from chests, and more quests. They are added to the days that the player still has.</summary>
public sealed class PremiumDays : Belonging
{
    public override CargoTO Show(int hero = 0) => GiftKinds.Make(GiftType.Premium, 0, count);

    internal override void Give(RewardGrant grant, OwnedHero? hero)
    {
        grant.context.person.premium.Extend(grant.context.now, (long)TimeSpan.FromDays(Math.Min(count, maxCount)).TotalMilliseconds);
        new QuestGiver(grant.context).Open();
        grant.AddToAnswer(Show());
    }
}
