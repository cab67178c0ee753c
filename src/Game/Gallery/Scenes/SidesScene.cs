/*
 * Fills the area of its parent with grass and sets one column of sprites and captions on it for
 * each entry of Side.All. The constructor builds everything once as child nodes, which then draw
 * themselves over the ground that Draw paints. AddColumn places a column from top to bottom, and
 * each picture passes through Show, which tints it by its owner colour. The two lowest shields
 * repeat the side's emblem in colours converted by ColorVision, so sides that become hard to tell
 * apart stand out along a row.
 */
using KX;
using KX.Content;
using Stage.Drawing;
using Stage.Scene;
using Stage.Windows;

namespace VL2.Gallery.Scenes;

/// <summary>
/// The sides with their colours and emblems, from large to small, and below them how people see them who see no green or
/// no red.
/// </summary>
internal sealed class SidesScene : Node
{
    private static readonly Color grass = Color.Parse("#8fb05c");
    private static readonly TextStyle caption = new(20, TextWeight.Black) { outline = 3, outlineColor = Theme.outline };

    private readonly Pictures pictures;

    private SidesScene(Pictures pictures)
    {
        this.pictures = pictures;
        // The columns are 150 apart: the first side stands at x = 115, the second at 265.
        for (var i = 0; i < Side.All.Count; i++) AddColumn(Side.All[i], 115 + i * 150);
        Write("Seen without green", new(640, 488));
        Write("Seen without red", new(640, 572));
    }

    [GalleryScene("stage/sides")]
    public static Node Open(Pictures pictures) => new SidesScene(pictures);

    protected override void Draw(Painter painter) => painter.Fill(new(0, 0, parent!.size.x, parent.size.y), grass);

    private void AddColumn(Side side, float x)
    {
        Write(side.name, new(x, 40));
        Show("building/valefolk/tower-2", new(x, 170), 1, side.color);
        Show(side.emblem, new(x, 176), 0.8f, side.color);
        Show("unit/valefolk", new(x - 30, 320), 1, side.color);
        Show("unit/valefolk", new(x + 12, 328), 0.62f, side.color);
        Show("unit/valefolk", new(x + 40, 328), 0.62f, side.color);
        ShowShield(side, new(x - 34, 420), 1.4f, side.color);
        ShowShield(side, new(x + 24, 430), 0.9f, side.color);
        ShowShield(side, new(x + 59, 440), 0.5f, side.color);
        ShowShield(side, new(x, 528), 1, ColorVision.WithoutGreen(side.color));
        ShowShield(side, new(x, 612), 1, ColorVision.WithoutRed(side.color));
    }

    /// <summary>
    /// The colour is passed apart from the side, because the lowest shields show the side's emblem
    /// in a converted colour. The shield is added before the emblem that belongs on it.
    /// </summary>
    private void ShowShield(Side side, Vector2 place, float scale, Color color)
    {
        Show("emblem/shield", place, scale, color);
        Show(side.emblem, place, scale, color);
    }

    private void Show(PictureId picture, Vector2 place, float scale, Color owner)
        => Add(new Sprite(pictures.Get(picture)) { position = place, scale = new(scale, scale), owner = owner });

    private void Write(string text, Vector2 place) => Add(new Label { text = text, position = place, style = caption });
}
