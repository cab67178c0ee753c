using VL2.Database;
using VL2.Events;

namespace VL2.Campaign;

/// <summary>Leads from a land to the events that belong to it. Without any it isn't there.</summary>
internal sealed class ChallengeEntryButtonCampaign(CampaignMapInfo campaign) : EventDoorComponent(isSmall: true)
{
    protected override CurrentEvent[] Find() => Array.FindAll(base.Find(), current => current.rules.campaign == campaign.groupId);
}
