using KX;
using KX.Content;
using KX.Engine;
using Stage.Drawing;
using Stage.Scene;
using Stage.Windows;
using VL2.Views;

namespace VL2.Matches;

/// <summary>A picture made of others: who or what stands in front of a land.</summary>
public sealed class Poster
{
    /// <summary>The part that has to be seen, and by which the figures are measured. Where there is more room, the land goes on.</summary>
    public Vector2 size = new(172, 100);

    /// <summary>A picture behind the figures, in place of a land, whose colours don't count then.</summary>
    public PictureId place;
    public Color sky;
    public Color land;

    /// <summary>The land in these colours.</summary>
    internal OpenGround ground => field ??= new(new() { sky = sky, land = land });

    /// <summary>The figures from the farthest to the nearest.</summary>
    public Figure[] figures = [];

    public struct Figure
    {
        public PictureId picture;

        /// <summary>The place of the middle of the lower edge, measured from that of the poster, to the right and up.</summary>
        public Vector2 position;
        public float height;

        /// <summary>Whether the figure looks the other way.</summary>
        public bool isMirrored;

        /// <summary>The colour of whoever it belongs to.</summary>
        public Color owner;
    }
}

/// <summary>
/// Shows a poster in a frame of any size. Where many posters come into view they take turns, one in each frame of the game, so that the screen opens
/// at once.
/// </summary>
internal sealed class PosterComponent : WindowComponent
{
    private const float Border = 5, Radius = 16;

    /// <summary>The frame of the game in which the last poster had its turn.</summary>
    private static int lastTurn;

    /// <summary>The land of kinds of matches that can't be chosen yet.</summary>
    private static readonly OpenGround pale = new(new() { sky = Color.Lerp(Theme.disabled, Theme.parchment, 0.6f), land = Theme.disabled });

    private readonly GroundAhead ahead = new();
    private Poster? poster;
    private OpenGround? land;
    private Look look;
    private bool hasTurn;

    public override string description => "poster";

    public void SetInfo(Poster poster, Look look)
        => (this.poster, this.look, land) = (poster, look, look == Look.Grey ? pale : poster.ground);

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
        if (poster.place.isEmpty) ahead.Draw(painter, land!, size);
        else painter.DrawPlace(poster.place, rect, look);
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
        painter.Draw(picture, new(-width / 2, -height, width, height), Color.white, figure.owner, look);
        painter.Pop();
    }
}
