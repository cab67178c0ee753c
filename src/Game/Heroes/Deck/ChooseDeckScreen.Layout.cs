using Stage.Windows;
using Stage.Windows.Components;
using Stage.Windows.Layout;
using VL2.Rewards;

namespace VL2.Heroes;

public sealed partial class ChooseDeckScreen
{
    /// <summary>A narrower header has no room for what the player owns.</summary>
    private const float RoomForCounters = 1200;

    private const float FaceSize = 68;

    private readonly ResourcesPanelModule counters = new(ResourceType.Gold, ResourceType.Runes);
    private readonly PortraitComponent face = new();

    protected override void BuildLayout(Ui ui)
    {
        var corner = new Group { layout = new LineLayout(false, Theme.gap) };
        corner.Add(counters.Align(Align.Center));
        corner.Add(face.Size(FaceSize, FaceSize).Align(Align.Center));
        BuildPage(ui, isFree ? "Deck|FreeTitle" : "Deck|Title", new ChooseDeckComponent(pictures, slot), corner);
    }

    protected override void ArrangeParts()
    {
        counters.active = !isFree && size.x >= RoomForCounters;
        base.ArrangeParts();
    }
}
