using KX;
using KX.Content;
using KX.Engine;
using Stage.Drawing;
using Stage.Scene;
using Stage.Windows;
using VL2.Views;

namespace VL2.Matches;

/// <summary>A picture composed of a landscape and figures in front of it.</summary>
public sealed class Poster
{
    /// <summary>
    /// The size of the area for the figures, in the units of their positions and heights. The figures are scaled so that this area fits into the
    /// component.
    /// </summary>
    public Vector2 size = new(172, 100);

    /// <summary>A background picture. If it is set, the landscape and its colours aren't used.</summary>
    public PictureId place;
    public Color sky;
    public Color land;

    /// <summary>The landscape in the colours <see cref="sky"/> and <see cref="land"/>.</summary>
    internal WildGround ground => field ??= new(new() { sky = sky, land = land });

    /// <summary>The figures, from back to front.</summary>
    public Figure[] figures = [];

    public struct Figure
    {
        public PictureId picture;

        /// <summary>
        /// The middle of the figure's lower edge, relative to the middle of the poster's lower edge. Positive values are to the right and up.
        /// </summary>
        public Vector2 position;
        public float height;

        public bool isMirrored;

        /// <summary>The colour for the parts of the figure that are painted in their owner's colour.</summary>
        public Color owner;
    }
}

/// <summary>Shows a poster at any size. Only one new poster is drawn per frame, so that a screen with many posters opens without delay.</summary>
internal sealed class PosterComponent : WindowComponent
{
    private const float Border = 5, Radius = 16;

    /// <summary>The number of the last frame in which a new poster was drawn.</summary>
    private static int lastTurn;

    /// <summary>The landscape of match types that can't be played yet.</summary>
    private static readonly WildGround pale = new(new() { sky = Color.Lerp(Theme.disabled, Theme.parchment, 0.6f), land = Theme.disabled });

    private readonly AsyncGround asyncGround = new();
    private Poster? poster;
    private WildGround? land;
    private ColorMode colorMode;
    private bool hasTurn;

    public override string description => "poster";

    public void SetInfo(Poster poster, ColorMode colorMode)
        => (this.poster, this.colorMode, land) = (poster, colorMode, colorMode == ColorMode.Grey ? pale : poster.ground);

    protected override void LateUpdate(float elapsed)
    {
        base.LateUpdate(elapsed);
        if (hasTurn || lastTurn == Frame.Number) return;
        hasTurn = true;
        lastTurn = Frame.Number;
    }

    protected override void Draw(Painter painter)
    {
        if (poster == null || !hasTurn) return;
        painter.PushClip(rect.Inset(Border / 2), Radius);
        if (poster.place.isEmpty) asyncGround.Draw(painter, land!, size);
        else painter.DrawPlace(poster.place, rect, colorMode);
        painter.PopClip();
        foreach (var figure in poster.figures) Draw(painter, figure);
        painter.Stroke(rect.Inset(Border / 2), Theme.outline, Border, Radius);
    }

    private void Draw(Painter painter, in Poster.Figure figure)
    {
        var unit = MathF.Min(size.x / poster!.size.x, size.y / poster.size.y);
        var picture = painter.pictures.Get(figure.picture);
        var (width, height) = (figure.height * unit * picture.size.x / picture.size.y, figure.height * unit);
        var foot = new Vector2(size.x / 2 + figure.position.x * unit, size.y - Border / 2 - figure.position.y * unit);
        painter.Push(Transform2D.From(foot, new(figure.isMirrored ? -1 : 1, 1), 0));
        painter.Draw(picture, new(-width / 2, -height, width, height), Color.white, figure.owner, colorMode);
        painter.Pop();
    }
}
