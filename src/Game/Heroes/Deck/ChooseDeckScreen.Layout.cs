using Stage.Windows;
using VL2.Profiles;
using VL2.Rewards;

namespace VL2.Heroes;

public sealed partial class ChooseDeckScreen
{
    private readonly ResourcesPanelModule counters = new(ResourceType.Gold, ResourceType.Runes);

    protected override void BuildLayout(Ui ui)
        => BuildPage(ui, isFree ? "Deck|FreeTitle" : "Deck|Title", new ChooseDeckComponent(pictures, slot), counters);

    protected override void ArrangeParts()
    {
        counters.active = !isFree && hasRoomForCounters;
        base.ArrangeParts();
    }
}
