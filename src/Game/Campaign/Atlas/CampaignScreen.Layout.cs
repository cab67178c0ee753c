using Stage.Windows;
using VL2.UI.Components;

namespace VL2.Campaign;

public sealed partial class CampaignScreen
{
    protected override void BuildLayout(Ui ui)
        => ui.Page(campaign.title, new MapComponent(land)).Land(land).Back(new BackButtonComponent());
}
