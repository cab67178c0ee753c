using Stage.Windows;
using Stage.Windows.Components;
using Stage.Windows.Layout;
using VL2.Database;
using VL2.Profiles;

namespace VL2.Heroes;

/// <summary>A group of gear with a title.</summary>
internal sealed class GearGroupComponent : WindowComponent
{
    private readonly TextComponent title = new() { role = TextRole.Heading };
    private readonly ListComponent pieces
        = new() { template = () => new GearPieceComponent(), layout = new GridLayout(GearPieceComponent.Width, Theme.gap) };

    public GearGroupComponent()
    {
        layout = LineLayout.Column(Theme.gap);
        Add(title);
        Add(pieces);
    }

    public void SetInfo(Func<string> title, HeroInventoryItemInfo[] items)
    {
        this.title.SetText(title);
        pieces.Fill<GearPieceComponent>(items.Length,
            (tile, index) => tile.SetInfo(items[index], isPale: !HeroInventoryItemsInfoScreen.HasHad(items[index]),
                HeroInventoryManager.CountOwned(items[index])));
    }
}
