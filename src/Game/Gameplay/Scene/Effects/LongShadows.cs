using KX;
using Stage.Drawing;
using Stage.Scene;
using VL2.Gameplay.Modules.Gameplay;
using VL2.Views.Ground;

namespace VL2.Gameplay.Scene.Effects;

/// <summary>The shadows that trees and buildings throw over the land when the sun is low.</summary>
public sealed class LongShadows : Node
{
    /// <summary>So many corners each has.</summary>
    private const int Corners = 10;

    /// <summary>Beyond this part of it a shadow fades.</summary>
    private const float Core = 0.65f;

    private static readonly Vector2 buildingSize = new(95, 130);

    /// <summary>Around a circle, and once more to its beginning.</summary>
    private static readonly Vector2[] circle = [.. Enumerable.Range(0, Corners + 1)
        .Select(i => MathF.SinCos(i * MathF.Tau / Corners)).Select(at => new Vector2(at.Cos, at.Sin))];

    /// <summary>What throws them: where it stands, how wide and how high it is.</summary>
    private readonly (Vector2 place, Vector2 size)[] things;
    private readonly Vector2[] points;
    private readonly Color[] colors;

    public LongShadows(GroundView ground, List<PointInfo> buildings)
    {
        var plants = ground.standing.Children.OfType<Sprite>().Select(plant => (plant.position, plant.rect.size * plant.scale));
        things = [.. plants, .. buildings.Select(building => (building.position, buildingSize))];
        points = new Vector2[things.Length * Corners * 9];
        colors = new Color[points.Length];
    }

    /// <summary>Where they point, in degrees from the right towards the upper edge.</summary>
    public float direction { get; private set; }

    /// <summary>For the height of the thing.</summary>
    public float length { get; private set; }

    /// <param name="projectionAngle">How far the ground leans away from the eye, in degrees.</param>
    public void Cast(float direction, float length, Color color, float projectionAngle)
    {
        (this.direction, this.length) = (direction, length);
        var (sin, cos) = MathF.SinCos(direction * MathF.PI / 180);
        var (along, across) = (new Vector2(cos, sin), new Vector2(-sin, cos));
        var (at, edge, tilt) = (0, color.WithAlpha(0), MathF.Cos(projectionAngle * MathF.PI / 180));
        foreach (var (place, size) in things)
        {
            var middle = along * (length * size.y / 2);
            var side = across * (size.x / 2);
            for (var i = 0; i < Corners; i++)
            {
                var (from, to) = (circle[i], circle[i + 1]);
                Put(Vector2.zero, color);
                Put(from * Core, color);
                Put(to * Core, color);
                Put(from * Core, color);
                Put(to * Core, color);
                Put(from, edge);
                Put(from, edge);
                Put(to * Core, color);
                Put(to, edge);
            }

            void Put(Vector2 on, Color tone)
            {
                var offset = middle * (1 + on.x) + side * on.y;
                (points[at], colors[at++]) = (place + new Vector2(offset.x, offset.y * tilt), tone);
            }
        }
    }

    protected override void Draw(Painter painter) => painter.Triangles(points, colors);
}
