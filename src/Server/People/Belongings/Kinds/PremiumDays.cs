using VL2.ServerApi;

namespace Server.People;

/// <summary>Days of premium, which brings more gold from chests, and more quests. They are added to the days that the player still has.</summary>
public sealed class PremiumDays : Belonging
{
    public override CargoTO Show(int hero = 0) => GiftKinds.Make(GiftType.Premium, 0, count);

    internal override void Give(Loot loot, OwnedHero? hero)
    {
        loot.context.person.premium.Extend(loot.context.now, (long)TimeSpan.FromDays(Math.Min(count, most)).TotalMilliseconds);
        new QuestGiver(loot.context).Open();
        loot.AddToAnswer(Show());
    }
}
