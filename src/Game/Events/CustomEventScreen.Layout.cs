/*
 * Builds the event window as a column with the banner above the pages, which take the remaining
 * height, and adds the land, a back button and the resource counters to the page.
 */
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
    private readonly ResourcesPanelModule counters = new();
    private readonly EventLand land = new();
    private EventPagesComponent pages = null!;
    private PageComponent page = null!;

    protected override void BuildLayout(Ui ui)
    {
        // The pages fill the very list of tabs that the banner displays, so both must share it.
        pages = new(banner.tabs);
        page = ui.Page(default, ui.Column(banner, pages.Grow())).Banner().Land(land).Back(new BackButtonComponent()).Corner(counters);
        pages.Arranged += () => land.KeepClearOf(page);
    }
}
