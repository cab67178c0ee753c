using KX;
using Stage.Windows;
using Stage.Windows.Components;
using Stage.Windows.Layout;
using VL2.Database;
using VL2.Profiles;
using VL2.Rewards;

namespace VL2.Campaign;

/// <summary>Shows the progress to the next chest of a campaign, and the number of chests to open. A press opens the list of all rewards.</summary>
internal sealed class CampaignChestsComponent : ButtonComponent
{
    private const float ChestSize = 44;

    /// <summary>The least screen width at which the chest is shown beside the number.</summary>
    private const float MinWidth = 1000;

    private readonly CampaignMapInfo campaign;
    private readonly ImageComponent chest = new();

    public CampaignChestsComponent(CampaignMapInfo campaign)
    {
        this.campaign = campaign;
        active = campaign.showChests;
        SetIcon("icon/medal");
        purpose = () => ("Campaign|Road", "Campaign|MedalsText");
        Add(chest.Size(ChestSize, ChestSize).Align(Align.Center));
        SetCallback(() => CampaignRewardRoad.Show(campaign));
        this.Follow(Refresh, CallbackEventType.BinDataChanged);
    }

    public override Vector2 Measure(Vector2 available)
    {
        chest.active = !chest.picture.isEmpty && WindowSystem.screen.width >= MinWidth;
        return base.Measure(available);
    }

    private void Refresh()
    {
        var rewards = new CampaignRewards(campaign);
        SetValue($"{rewards.medals}/{rewards.goal}");
        SetCount(rewards.readyChests);
        chest.picture = rewards.shownChest?.cargo is { } cargo ? GameResourcesManager.Get(cargo).GetIcon() : default;
    }
}
