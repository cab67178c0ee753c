using Stage.Windows;
using Stage.Windows.Components;
using Stage.Windows.Layout;
using VL2.Database;
using VL2.Profiles;

namespace VL2.Heroes;

/// <summary>A group of gear with a title.</summary>
internal sealed class KnownPiecesComponent : WindowComponent
{
    private readonly TextComponent title = new() { role = TextRole.Heading };
    private readonly ListComponent pieces
        = new() { template = () => new KnownPieceComponent(), layout = new GridLayout(KnownPieceComponent.Width, Theme.gap) };

    public KnownPiecesComponent()
    {
        layout = LineLayout.Column(Theme.gap);
        Add(title);
        Add(pieces);
    }

    public void SetInfo(Func<string> title, HeroInventoryItemInfo[] items)
    {
        this.title.SetText(title);
        pieces.Fill<KnownPieceComponent>(items.Length,
            (tile, index) => tile.SetInfo(items[index], isPale: !HeroInventoryItemsInfoScreen.HasHad(items[index]),
                HeroInventoryManager.CountOwned(items[index])));
    }
}
