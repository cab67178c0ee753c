using KX;
using KX.Content;
using Stage.Drawing;
using Stage.Windows;
using VL2.Views;

namespace VL2.Shop;

/// <summary>What hangs from the roof of a booth. It makes a market of it, and stays in the shade: the goods are seen first.</summary>
internal static class HungThings
{
    private const float Width = 63, Height = 105, Gap = 58, GlowRadius = 74;

    /// <summary>Cords of different length, whose ends the awning hides.</summary>
    private const float Sway = 17;

    private static readonly PictureId lantern = "market/lantern";
    private static readonly PictureId[] all = ["market/garlic", "market/pan", lantern, "market/lavender", "market/sausages"];
    private static readonly Color shade = Color.Parse("#b79a86"), lit = Color.Parse("#f2dcc4");

    /// <param name="room">Up to its lower edge, so that nothing touches the goods.</param>
    /// <param name="most">So many of them at most.</param>
    public static void Draw(Painter painter, Rect room, int most)
    {
        var (width, height) = (Width, Height);
        if (room.height < height) (width, height) = (width * room.height / height, room.height);
        for (var (i, x) = (0, room.x); i < most && x + width <= room.xMax; (i, x) = (i + 1, x + width + Gap))
        {
            var (thing, place) = (all[i % all.Length], new Rect(x, room.y - Sway * (i * 2 % 3) / 2, width, height));
            if (thing == lantern) painter.DrawGlow(place.center + new Vector2(0, height * 0.2f), GlowRadius, Theme.accent.WithAlpha(0.5f));
            painter.Draw(painter.pictures.Get(thing), place, thing == lantern ? lit : shade, Color.white);
        }
    }
}
