using Stage.Windows;
using VL2.Rewards;

namespace VL2.Heroes;

public sealed partial class ChooseDeckScreen
{
    /// <summary>A narrower header has no room for what the player owns.</summary>
    private const float RoomForCounters = 1200;

    private readonly ResourcesPanelModule counters = new(ResourceType.Gold, ResourceType.Runes);

    protected override void BuildLayout(Ui ui)
        => BuildPage(ui, isFree ? "Deck|FreeTitle" : "Deck|Title", new ChooseDeckComponent(pictures, slot), counters);

    protected override void ArrangeParts()
    {
        counters.active = !isFree && size.x >= RoomForCounters;
        base.ArrangeParts();
    }
}
