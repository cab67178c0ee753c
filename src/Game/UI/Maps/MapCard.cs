using Stage.Drawing;
using Stage.Windows;
using Stage.Windows.Components;
using Stage.Windows.Layout;
using VL2.Database;

namespace VL2.UI.Maps;

/// <summary>A map to choose from a list: its picture, its name, and how many can play.</summary>
public sealed class MapCard : ButtonComponent
{
    private const float PictureHeight = 180;

    private readonly MapPictureComponent picture = new();
    private readonly TextComponent title = new() { role = TextRole.Heading, maxLines = 1, bestFit = true };
    private readonly TextComponent players = new() { role = TextRole.Small };

    public MapCard()
    {
        kind = ButtonKind.Card;
        layout = new LineLayout(true, Theme.smallGap);
        padding = (14, 14, 14, 22);
        Add(picture.MinHeight(PictureHeight).Align(Align.Stretch));
        var line = Add(new Group { layout = new LineLayout(false, Theme.smallGap, Stage.Windows.Align.Center) }.Align(Align.Stretch));
        line.Add(title.Grow());
        line.Add(players);
    }

    public void SetMap(Pictures pictures, MapHeader map)
    {
        picture.SetMap(pictures, map);
        title.SetText(map.GetTitle());
        players.SetText("Map|Players", map.players!.Length);
    }
}
