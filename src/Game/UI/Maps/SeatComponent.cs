using KX;
using Stage.Drawing;
using Stage.Windows;
using Stage.Windows.Components;
using Stage.Windows.Layout;
using VL2.Database;

namespace VL2.UI.Maps;

/// <summary>Who plays on a map: the hero in the colour of their side, and their people.</summary>
public sealed class SeatComponent : WindowComponent
{
    private const float PortraitSize = 92;

    private readonly ImageComponent portrait = new();
    private readonly TextComponent hero = new() { role = TextRole.Strong, maxLines = 1, bestFit = true };
    private readonly TextComponent race = new() { role = TextRole.Small, maxLines = 1, bestFit = true };
    private Color side;

    public SeatComponent()
    {
        layout = new LineLayout(false, Theme.gap, Stage.Windows.Align.Center);
        Add(portrait.MinWidth(PortraitSize).MinHeight(PortraitSize));
        var names = Add(new Group { layout = new LineLayout(true, 0) }.Grow());
        names.Add(hero);
        names.Add(race);
    }

    public void SetSeat(PlayerData seat)
    {
        side = seat.player!.palette!.uiColor;
        portrait.picture = seat.hero!.GetIconResource(IconSize.Normal);
        hero.SetText(seat.hero.GetTitle());
        race.SetText(seat.race!.GetTitle());
    }

    /// <summary>A disc in the colour of the side, from which the hero looks out.</summary>
    protected override void Draw(Painter painter)
    {
        var disc = new Rect(portrait.position.x, portrait.position.y, portrait.size.x, portrait.size.y);
        painter.Fill(disc, side, disc.width / 2);
        painter.Stroke(disc, Theme.outline, 4, disc.width / 2);
    }
}
