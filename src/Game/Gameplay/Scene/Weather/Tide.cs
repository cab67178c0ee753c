using KX;
using Stage.Drawing;
using Stage.Scene;
using VL2.Gameplay.Modules;
using VL2.Views.Ground;

namespace VL2.Gameplay.Scene.Weather;

/// <summary>The sea that takes the land of a map which shrinks. A wet line runs ahead of it and tells how far it will have come soon.</summary>
internal sealed class Tide(GameplayComponent root, BattleRoyalModule royal) : Node
{
    /// <summary>How far ahead the wet line is, in seconds.</summary>
    private const float Ahead = 15;

    /// <summary>How many waves roll around the land, how high they are, and how fast.</summary>
    private const float Waves = 14, WaveHeight = 17, Speed = 1.1f;

    /// <summary>A circle would have 2. With more the shore comes nearer to the corners.</summary>
    private const float Squareness = 9;

    private const int Steps = 160;

    private readonly GroundStyle style = root.camera.ground.scenery.style;
    private readonly Vector2[] shore = new Vector2[Steps + 1];
    private readonly Vector2[] flood = new Vector2[6 * Steps];
    private readonly Color[] floodColors = FindFloodColors(root.camera.ground.scenery.style.deepWater);
    private float time;

    protected override void Update(float elapsed) => time += elapsed;

    protected override void Draw(Painter painter)
    {
        var dry = FromMiddle(royal.GetFrame(root.viewer));
        var soon = FromMiddle(royal.GetFrame(root.viewer, (long)(Ahead / Modules.Network.Module.ONE_TICK_TIME)));
        Flood(painter, dry);
        if (soon.width < dry.width) PaintShore(painter, soon, Color.white.WithAlpha(0.5f), 6, lag: 0);
        PaintShore(painter, dry, style.deepWater.WithAlpha(0.35f), 130, lag: 0.1f);
        PaintShore(painter, dry, style.deepWater.WithAlpha(0.6f), 80, lag: 0.05f);
        PaintShore(painter, dry, style.water.WithAlpha(0.8f), 34, lag: 0.12f);
        PaintShore(painter, dry, Color.white.WithAlpha(0.95f), 12, lag: 0);
    }

    /// <summary>All around the dry land, deeper farther out.</summary>
    private void Flood(Painter painter, Rect dry)
    {
        var (view, middle) = (root.camera.view, dry.center);
        var horizon = view.size.magnitude + Vector2.Distance(view.center, middle) + dry.size.magnitude;
        FindShore(dry, lag: 0);
        for (var i = 0; i < Steps; i++)
        {
            var (from, to) = (shore[i], shore[i + 1]);
            var (farFrom, farTo) = (middle + (from - middle).normalized * horizon, middle + (to - middle).normalized * horizon);
            ReadOnlySpan<Vector2> corners = [from, to, farFrom, to, farTo, farFrom];
            corners.CopyTo(flood.AsSpan(i * corners.Length));
        }
        painter.Triangles(flood, floodColors);
    }

    private void PaintShore(Painter painter, Rect land, Color color, float width, float lag)
    {
        FindShore(land, lag);
        painter.Line(shore, color, width);
    }

    /// <param name="lag">By which part of a wave it comes later.</param>
    private void FindShore(Rect land, float lag)
    {
        for (var i = 0; i <= Steps; i++)
        {
            var part = (float)i % Steps / Steps;
            var wave = (part * Waves + lag) * MathF.Tau;
            var roll = MathF.Sin(wave + time * Speed) + 0.5f * MathF.Sin(part * 23 * MathF.Tau - time * Speed * 1.4f);
            shore[i] = land.center + FindOnSquare(part) * (land.size / 2 + Vector2.one * (roll * WaveHeight));
        }
    }

    private static Color[] FindFloodColors(Color water)
    {
        var (deep, shallow) = (water.WithAlpha(0.96f), water.WithAlpha(0.88f));
        return [.. Enumerable.Repeat<Color[]>([shallow, shallow, deep, shallow, deep, deep], Steps).SelectMany(corners => corners)];
    }

    /// <summary>Goes once around a square with round corners, whose sides are 1 away from its middle.</summary>
    private static Vector2 FindOnSquare(float part)
    {
        var (side, along) = ((int)(part * 4), part * 8 % 2 - 1);
        var place = side switch { 0 => new Vector2(along, -1), 1 => new(1, along), 2 => new(-along, 1), _ => new(-1, -along) };
        return place / MathF.Pow(MathF.Pow(MathF.Abs(place.x), Squareness) + MathF.Pow(MathF.Abs(place.y), Squareness), 1 / Squareness);
    }

    /// <summary>Frames are kept by their middle.</summary>
    private static Rect FromMiddle(Rect frame) => new(frame.x - frame.width / 2, frame.y - frame.height / 2, frame.width, frame.height);
}
