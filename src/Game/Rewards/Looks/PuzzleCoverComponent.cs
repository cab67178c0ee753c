using KX;
using KX.Engine;
using SkiaSharp;
using Stage.Drawing;
using Stage.Scene;
using Stage.Windows;

namespace VL2.Rewards;

/// <summary>Covers a picture with up to nine puzzle pieces: those that the player still lacks. Newly won pieces fly off the picture.</summary>
internal sealed class PuzzleCoverComponent : WindowComponent
{
    private const float Leap = 0.7f;

    private int[] leaping = [];
    private float time = 1;

    /// <summary>The pieces that still cover the picture, as a bit mask.</summary>
    public int pieces { get; set; }

    public void LetLeap(params int[] pieces) => (leaping, time) = (pieces, 0);

    protected override void Update(float elapsed)
    {
        base.Update(elapsed);
        if (time < 1) time = MathF.Min(1, time + Frame.UnscaledDeltaTime / Leap);
    }

    protected override void Draw(Painter painter)
    {
        if (pieces != 0) painter.Draw(new PuzzleSurface(pieces), rect, Color.white);
        if (time >= 1) return;
        foreach (var piece in leaping) DrawLeap(painter, piece);
    }

    private void DrawLeap(Painter painter, int piece)
    {
        var middle = PuzzleSurface.GetMiddle(piece) * size;
        var at = middle + new Vector2(50 * time, 260 * time * time - 150 * time);
        painter.Push(Transform2D.From(at, Vector2.one * (1 + 0.25f * MathF.Sin(time * MathF.PI)), 80 * time), 1 - time * time);
        painter.Draw(new PuzzleSurface(1 << piece), new(-middle.x, -middle.y, size.x, size.y), Color.white);
        painter.Pop();
    }
}

/// <summary>Puzzle pieces over a picture, in three rows of three.</summary>
/// <param name="pieces">The pieces to draw, as a bit mask.</param>
internal sealed record PuzzleSurface(int pieces) : IDrawing
{
    private const int Side = 3;

    private static readonly Color[] papers = [Color.Parse("#8fc45a"), Color.Parse("#7fb44c")];
    private static readonly Color light = Color.Parse("#d8f0b4");

    /// <summary>Extra space around the picture, for the outlines of the pieces at its edge.</summary>
    public float margin => 4;

    /// <summary>The centre of a piece, relative to the size of the picture.</summary>
    public static Vector2 GetMiddle(int piece) => new((piece % Side + 0.5f) / Side, (piece / Side + 0.5f) / Side);

    public void Draw(SKCanvas canvas, Vector2 size)
    {
        using var paint = new SKPaint { IsAntialias = true, StrokeCap = SKStrokeCap.Round, StrokeJoin = SKStrokeJoin.Round };
        var cell = size / Side;
        for (var piece = 0; piece < Side * Side; piece++)
        {
            if ((pieces & 1 << piece) == 0) continue;
            var (column, row) = (piece % Side, piece / Side);
            using var shape = Cut(column, row, cell);
            paint.IsStroke = false;
            paint.Color = papers[piece % papers.Length].ToSkia();
            canvas.DrawPath(shape, paint);
            paint.IsStroke = true;
            paint.StrokeWidth = Theme.line;
            paint.Color = Theme.outline.ToSkia();
            canvas.DrawPath(shape, paint);
            paint.StrokeWidth = 3;
            paint.Color = light.ToSkia();
            canvas.DrawLine((column + 0.16f) * cell.x, (row + 0.14f) * cell.y, (column + 0.3f) * cell.x, (row + 0.14f) * cell.y, paint);
        }
    }

    private static SKPath Cut(int column, int row, Vector2 cell)
    {
        using var path = new SKPathBuilder();
        Vector2[] corners = [new(column, row), new(column + 1, row), new(column + 1, row + 1), new(column, row + 1)];
        path.MoveTo((corners[0] * cell).ToSkia());
        for (var side = 0; side < corners.Length; side++)
        {
            var (from, to) = (corners[side], corners[(side + 1) % corners.Length]);
            var isEdge = side switch { 0 => row == 0, 1 => column == Side - 1, 2 => row == Side - 1, _ => column == 0 };
            // the knob of one piece is the notch of its neighbour
            if (!isEdge) AddKnob(path, from, to, ((column + row) % 2 == 0 ? 1 : -1) * (side % 2 == 0 ? 1 : -1), cell);
            path.LineTo((to * cell).ToSkia());
        }
        path.Close();
        return path.Detach();
    }

    /// <param name="out">1 for a knob, -1 for a notch.</param>
    private static void AddKnob(SKPathBuilder path, Vector2 from, Vector2 to, int @out, Vector2 cell)
    {
        var along = to - from;
        var across = new Vector2(along.y, -along.x) * @out;
        path.LineTo(At(0.4f, 0));
        path.CubicTo(At(0.46f, 0.06f), At(0.28f, 0.22f), At(0.5f, 0.23f));
        path.CubicTo(At(0.72f, 0.22f), At(0.54f, 0.06f), At(0.6f, 0));

        SKPoint At(float far, float high) => ((from + along * far + across * high) * cell).ToSkia();
    }
}
