using Stage.Drawing;
using Stage.Windows;
using Stage.Windows.Components;
using Stage.Windows.Layout;
using VL2.Database;

namespace VL2.UI.Maps;

/// <summary>A map to choose from a list: its picture, its name, and how many can play.</summary>
public sealed class MapCard : ButtonComponent
{
    private const float PictureHeight = 170;

    private readonly MapPictureComponent picture = new();
    private readonly TextComponent title = new() { role = TextRole.Heading, maxLines = 1, bestFit = true };
    private readonly TextComponent players = new() { role = TextRole.Small };

    public MapCard()
    {
        kind = ButtonKind.Card;
        layout = new LineLayout(true, Theme.smallGap);
        padding = (14, 14, 14, 22);
        Add(picture.MinHeight(PictureHeight).Grow().Align(Align.Stretch));
        var words = Add(new Group { layout = new LineLayout(true, 0) }.Align(Align.Stretch));
        words.Add(title);
        words.Add(players);
    }

    public void SetMap(Pictures pictures, MapHeader map)
    {
        picture.SetMap(pictures, map);
        title.SetText(map.GetTitle());
        players.SetText("Map|Players", map.players!.Length);
    }
}
