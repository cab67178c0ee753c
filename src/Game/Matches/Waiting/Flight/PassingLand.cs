using KX;
using KX.Content;
using SkiaSharp;
using Stage.Drawing;
using Stage.Scene;
using Stage.Windows.Surfaces;

namespace VL2.Matches;

/// <summary>Hills and villages, as one sees them from a balloon. The nearer they are, the faster they pass.</summary>
internal sealed class PassingLand : Node
{
    private static readonly BackdropSurface distance = new(Color.Parse("#86c8e6"), Color.Parse("#85b24c"), 2);

    /// <summary>The things that stand on the hills, with their place in parts of the width, and their size.</summary>
    private static readonly (PictureId picture, float x, float scale)[] woods =
    [
        ("nature/pine", 0.1f, 0.5f), ("nature/pine", 0.14f, 0.55f), ("nature/tree", 0.36f, 0.5f), ("nature/haystack", 0.55f, 0.45f),
        ("nature/tree", 0.78f, 0.5f), ("nature/pine", 0.82f, 0.5f),
    ];

    private static readonly (PictureId picture, float x, float scale)[] village =
    [
        ("nature/tree", 0.06f, 0.8f), ("building/valefolk/house-1", 0.2f, 0.75f), ("building/valefolk/house-2", 0.27f, 0.75f),
        ("nature/tree", 0.33f, 0.85f), ("nature/haystack", 0.48f, 0.7f), ("nature/pumpkins", 0.53f, 0.7f),
        ("building/valefolk/house-3", 0.7f, 0.75f), ("nature/pine", 0.77f, 0.85f), ("nature/pine", 0.81f, 0.75f),
    ];

    private static readonly Hills[] hills =
    [
        new(new(Color.Parse("#a6c97c"), Color.Parse("#8dba63"), 3, 0.7f), 0.3f, 26, woods),
        new(new(Color.Parse("#94bd62"), Color.Parse("#7aa84a"), 2, 2.5f), 0.19f, 62, village),
    ];

    private static readonly (float x, float y, float scale, float speed)[] clouds =
        [(0.1f, 0.12f, 1, 14), (0.45f, 0.25f, 0.7f, 9), (0.7f, 0.08f, 1.2f, 18), (0.95f, 0.34f, 0.6f, 7)];

    private static readonly Color roofs = Color.Parse("#d8503a");

    private float time;

    protected override void Update(float elapsed) => time += elapsed;

    protected override void Draw(Painter painter)
    {
        painter.Draw(distance, rect, Color.white);
        foreach (var (x, y, scale, speed) in clouds) Put(painter, "effect/cloud", x, speed, scale, _ => size.y * y);
        foreach (var row in hills)
        {
            var (height, left) = (row.height * size.y, -time * row.speed % size.x);
            var top = size.y - height;
            painter.Draw(row.surface, new(left, top, size.x, height), Color.white);
            painter.Draw(row.surface, new(left + size.x, top, size.x, height), Color.white);
            foreach (var (picture, x, scale) in row.things)
                Put(painter, picture, x, row.speed, scale, x => top + row.surface.FindTop(x) * height + 8 * scale);
        }
    }

    /// <summary>Draws a thing that passes. What leaves on the left comes back on the right.</summary>
    private void Put(Painter painter, PictureId id, float start, float speed, float scale, Func<float, float> findFoot)
    {
        var picture = painter.pictures.Get(id);
        var (width, height) = (picture.size.x * scale, picture.size.y * scale);
        var round = size.x + width;
        var x = ((start * size.x - time * speed) % round + round) % round - width;
        painter.Draw(picture, new(x, findFoot((x + width / 2 + time * speed) / size.x) - 0.88f * height, width, height), Color.white, roofs);
    }

    /// <param name="height">The share of the picture's height that the hills fill.</param>
    /// <param name="speed">The speed in units for each second.</param>
    private sealed record Hills(HillsSurface surface, float height, float speed, (PictureId picture, float x, float scale)[] things);
}

/// <summary>A row of hills whose right end fits to its left, so that it can pass for ever.</summary>
internal sealed record HillsSurface(Color light, Color color, int waves, float shift) : IDrawing
{
    public float margin => 0;

    /// <param name="x">The part of the row's width that lies to the left of the place.</param>
    /// <returns>The part of its height that lies above the land.</returns>
    public float FindTop(float x)
    {
        var turn = x * waves * MathF.Tau + shift;
        return 0.2f + 0.13f * MathF.Sin(turn) + 0.05f * MathF.Sin(2 * turn + 1);
    }

    public void Draw(SKCanvas canvas, Vector2 size)
    {
        using var path = new SKPathBuilder();
        path.MoveTo(0, size.y);
        const int steps = 120;
        for (var i = 0; i <= steps; i++) path.LineTo(size.x * i / steps, size.y * FindTop((float)i / steps));
        path.LineTo(size.x, size.y);
        path.Close();
        using var shape = path.Detach();
        using var shader = SKShader.CreateLinearGradient(new(0, 0), new(0, size.y), [light.ToSkia(), color.ToSkia()], SKShaderTileMode.Clamp);
        using var paint = new SKPaint { IsAntialias = true, Shader = shader };
        canvas.DrawPath(shape, paint);
    }
}
