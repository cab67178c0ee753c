namespace Server.People;

/// <summary>
/// Access to the additional rewards beside the chests of a campaign. The id is the number of the campaign. Rewards for which the player already has
/// enough medals are given at once.
/// </summary>
public sealed class Treasure() : UniqueReward(GiftType.CampaignEpisode)
{
    internal override void Give(Loot loot, OwnedHero? hero)
    {
        base.Give(loot, hero);
        if (Conquest.GetAll(loot.context).FirstOrDefault(conquest => conquest.number == id) is { } conquest)
            new MedalRoad(loot.context, conquest).TakeTreasure(loot);
    }

    private protected override bool Has(CallContext context) => context.person.campaign.treasures.ContainsKey(id);

    private protected override void Take(CallContext context) => context.person.campaign.treasures.Add(id, []);
}
