using Stage.Windows;
using Stage.Windows.Components;
using Stage.Windows.Layout;
using VL2.Profiles;
using VL2.Rewards;
using VL2.UI.Components;

namespace VL2.Events;

public sealed partial class CustomEventScreen
{
    private static readonly ResourceEffectItem[] money = [ResourceType.Gold, ResourceType.Gems];

    private readonly EventBannerComponent banner = new();
    private readonly Group place = new();
    private readonly ResourcesPanelModule counters = new();
    private EventPagesComponent pages = new();
    private PageComponent page = null!;

    protected override void BuildLayout(Ui ui)
    {
        var content = new Group { layout = new LineLayout(true, Theme.smallGap) };
        content.Add(banner);
        content.Add(place.Grow()).Add(pages);
        page = ui.Page(default, content).Back(new BackButtonComponent()).Corner(counters);
    }
}
