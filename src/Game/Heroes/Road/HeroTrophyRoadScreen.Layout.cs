using Stage.Windows;
using VL2.Profiles;
using VL2.Rewards;

namespace VL2.Heroes;

public sealed partial class HeroTrophyRoadScreen
{
    private readonly ResourcesPanelModule counters = new(ResourceType.Gold, ResourceType.Gems);

    protected override void BuildLayout(Ui ui) => BuildPage(ui, "Hero|Road", new HeroTrophyRoadComponent(), counters);

    protected override void ArrangeParts()
    {
        counters.active = hasRoomForCounters;
        base.ArrangeParts();
    }
}
