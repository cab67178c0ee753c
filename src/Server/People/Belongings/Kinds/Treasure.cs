namespace Server.People;

/// <summary>
/// Access to the additional rewards beside the chests of a campaign. The id is the number of the campaign. Rewards for which the player already has
/// enough medals are given at once.
/// </summary>
public sealed class Treasure() : UniqueReward(GiftType.CampaignEpisode)
{
    internal override void Give(RewardGrant grant, OwnedHero? hero)
    {
        base.Give(grant, hero);
        if (Conquest.GetAll(grant.context).FirstOrDefault(conquest => conquest.number == id) is { } conquest)
            new MedalRoad(grant.context, conquest).TakeTreasure(grant);
    }

    private protected override bool Has(CallContext context) => context.person.campaign.treasures.ContainsKey(id);

    private protected override void Take(CallContext context) => context.person.campaign.treasures.Add(id, []);
}
