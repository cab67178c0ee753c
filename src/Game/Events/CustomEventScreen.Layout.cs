using Stage.Windows;
using Stage.Windows.Components;
using Stage.Windows.Layout;
using VL2.Profiles;
using VL2.Rewards;
using VL2.UI.Components;

namespace VL2.Events;

public sealed partial class CustomEventScreen
{
    private readonly EventBannerComponent banner = new();
    private readonly Group place = new();
    private EventPagesComponent pages = new();
    private PageComponent page = null!;

    protected override void BuildLayout(Ui ui)
    {
        place.Add(pages);
        page = ui.Page(default, banner, place.Grow()).Back(new BackButtonComponent()).Corner(new ResourcesPanelModule(ResourceType.Gold, ResourceType.Gems));
    }
}
