using Stage.Drawing;
using Stage.Windows;
using Stage.Windows.Components;
using Stage.Windows.Layout;
using VL2.Database;
using VL2.Profiles;

namespace VL2.Heroes;

/// <summary>A card so small that only its picture, its level and a mark find room.</summary>
internal sealed class SmallCardComponent : PanelComponent
{
    private const float Size = 54, Edge = 4, StarSize = 11;

    private readonly ImageComponent icon = new();
    private readonly LevelStars stars = new();

    public SmallCardComponent()
    {
        padding = Edge;
        this.Size(Size, Size).Align(Align.Center);
        Add(icon);
    }

    public void SetInfo(DeckCard? card, Deck deck)
    {
        icon.picture = card?.info.GetIconResource(IconSize.Normal) ?? default;
        stars.SetInfo(card, card == null ? default : deck.GetState(card));
    }

    protected override void DrawOver(Painter painter)
    {
        base.DrawOver(painter);
        stars.Draw(painter, new(0, 0, size.x, size.y + StarSize / 2), StarSize);
    }
}
