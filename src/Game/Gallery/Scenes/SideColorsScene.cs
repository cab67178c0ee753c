/*
 * Draws a column for each player side that isn't neutral, with its tower, units and shields in the
 * side's colour. Below them stand two shields whose colour has passed through ColorVision, to show
 * whether sides can still be told apart without green or red. The constructor builds everything
 * once from sprites and labels, and Draw only paints the ground behind them.
 */
using KX;
using KX.Content;
using Stage.Drawing;
using Stage.Scene;
using Stage.Windows;
using VL2.Database;
using VL2.Database.Managers;
using VL2.Gameplay;

namespace VL2.Gallery.Scenes;

/// <summary>
/// The colours and emblems of all sides in different sizes, and a simulation of how people with red or green colour blindness see them.
/// </summary>
internal sealed class SideColorsScene : Node
{
    private static readonly TextStyle caption = new(20, TextWeight.Black) { outline = 3, outlineColor = Theme.outline };

    private readonly Pictures pictures;

    private SideColorsScene(Pictures pictures)
    {
        // Must be set before the loop, because AddColumn ends in Show, which takes its pictures
        // from this field.
        this.pictures = pictures;
        // The centre of the first column; the next ones follow at 265, 415 and so on.
        var x = 115;
        foreach (var side in DatabaseManager.GetFiltered<PlayerInfo>(player => !player.isNeutral))
        {
            Write(side.color.ToString(), new(x, 40));
            AddColumn(side.palette!, x);
            x += 150;
        }
        Write("Seen without green", new(640, 488));
        Write("Seen without red", new(640, 572));
    }

    [GalleryScene("stage/sides")]
    public static Node Open(Pictures pictures) => new SideColorsScene(pictures);

    protected override void Draw(Painter painter) => painter.Fill(new(0, 0, parent!.size.x, parent.size.y), SceneBackground.grass);

    private void AddColumn(PlayerColorPalette side, float x)
    {
        Show("building/valefolk/tower-2", new(x, 170), 1, side.flagColor);
        Show(side.achromatopsiaIcon, new(x, 176), 0.8f, side.flagColor);
        Show("unit/valefolk/front", new(x - 30, 320), 1, side.flagColor);
        Show("unit/valefolk/front", new(x + 12, 328), 0.62f, side.flagColor);
        Show("unit/valefolk/front", new(x + 40, 328), 0.62f, side.flagColor);
        ShowShield(side, new(x - 34, 420), 1.4f, side.flagColor);
        ShowShield(side, new(x + 24, 430), 0.9f, side.flagColor);
        ShowShield(side, new(x + 59, 440), 0.5f, side.flagColor);
        // This row and the next lie 40 below their captions, at 488 and 572, so they have to be
        // moved together.
        ShowShield(side, new(x, 528), 1, ColorVision.WithoutGreen(side.flagColor));
        ShowShield(side, new(x, 612), 1, ColorVision.WithoutRed(side.flagColor));
    }

    /// <summary>
    /// Shield and emblem share position and scale, so the emblem fits at each size.
    /// </summary>
    private void ShowShield(PlayerColorPalette side, Vector2 position, float scale, Color color)
    {
        Show("emblem/shield", position, scale, color);
        Show(side.achromatopsiaIcon, position, scale, color);
    }

    private void Show(PictureId picture, Vector2 position, float scale, Color owner)
        => Add(new Sprite(pictures.Get(picture)) { position = position, scale = new(scale, scale), owner = owner });

    private void Write(string text, Vector2 position) => Add(new Label { text = text, position = position, style = caption });
}
