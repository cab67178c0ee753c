using Stage.Drawing;
using Stage.Windows;
using VL2.Database;
using VL2.UI;

namespace VL2.Campaign;

/// <summary>A campaign: its land, and the way into each of its maps.</summary>
public sealed partial class CampaignScreen : Container
{
    private Pictures pictures = null!;
    private CampaignMapInfo campaign = null!;
    private RealmView land = null!;

    public void OnParametersPass(Pictures pictures, CampaignMapInfo campaign) => (this.pictures, this.campaign) = (pictures, campaign);

    public override WindowObject? GetNavigationDefault() => Get<MapComponent>()!.next;

    /// <summary>To another campaign.</summary>
    private void GoTo(CampaignMapInfo other)
    {
        WindowSystem.Show<CampaignScreen>(screen => screen.OnParametersPass(pictures, other));
        Hide();
    }

    public override void OnPreInit()
    {
        base.OnPreInit();
        land = new(pictures, campaign);
    }

    public override void OnInit()
    {
        base.OnInit();
        var map = Get<MapComponent>()!;
        map.SetInfo(campaign);
        Get<PurchaseCampaignButtonComponent>()!.SetInfo(campaign, () => map.SetInfo(campaign));
        Get<TeaserCampaignButtonComponent>()!.SetInfo(campaign, GoTo);
        map.Selected += index => WindowSystem.Show<CampaignMapInfoScreen>(screen => screen.OnParametersPass(pictures, campaign, index));
    }
}
