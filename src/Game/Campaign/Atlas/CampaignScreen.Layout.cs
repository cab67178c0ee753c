using Stage.Windows;
using Stage.Windows.Components;
using Stage.Windows.Layout;
using VL2.Database;
using VL2.Events;
using VL2.UI.Components;

namespace VL2.Campaign;

public sealed partial class CampaignScreen
{
    private ButtonComponent toLands = null!;

    protected override void BuildLayout(Ui ui)
        => ui.Page(campaign.title, ui.Stack(new MapComponent(pictures, land), new PurchaseCampaignButtonComponent().Align(Align.Center, Align.End)))
            .Land(land).Back(new BackButtonComponent())
            .Corner(new ChallengeEntryButtonCampaign(campaign).Align(Align.Center))
            .Corner(toLands = ui.Sign("icon/map", "Campaign|Lands"))
            .Corner(new CampaignChestsComponent(campaign).Align(Align.Center))
            .Corner(new TeaserCampaignButtonComponent().Align(Align.Center));
}

/// <summary>Leads from a land to the events that belong to it. Without any it isn't there.</summary>
internal sealed class ChallengeEntryButtonCampaign(CampaignMapInfo campaign) : EventDoorComponent(isSmall: true)
{
    protected override CurrentEvent[] Find() => Array.FindAll(base.Find(), current => current.rules.campaign == campaign.groupId);
}
