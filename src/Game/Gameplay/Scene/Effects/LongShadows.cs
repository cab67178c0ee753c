using KX;
using Stage.Drawing;
using Stage.Scene;
using VL2.Gameplay.Modules.Gameplay;
using VL2.Views.Ground;

namespace VL2.Gameplay.Scene.Effects;

/// <summary>The shadows that trees and buildings cast in the sun.</summary>
public sealed class LongShadows : GroundImage
{
    /// <summary>
    /// Detail is the resolution of the shadows relative to the screen, low enough to blur their edges. Core is the part of their size that is
    /// painted, because blurred edges make shadows look larger.
    /// </summary>
    private const float Detail = 0.18f, Core = 0.85f;

    private static readonly Vector2 buildingSize = new(95, 130);

    /// <summary>The plants, buildings and other fixed things that cast a shadow: the position, width and height of each.</summary>
    private readonly (Vector2 position, Vector2 size)[] things;
    private Color color;
    private float tilt;

    public LongShadows(GroundView ground, List<PointInfo> buildings) : base(MirroredEdges.Extend(ground.land), Detail)
    {
        var plants = ground.standing.Children.OfType<Sprite>().Select(plant => (plant.position, plant.rect.size * plant.scale));
        things = [.. plants, .. buildings.Select(building => (building.position, buildingSize))];
    }

    /// <summary>The direction of the shadows, in degrees from the right towards the upper edge.</summary>
    public float direction { get; private set; }

    /// <summary>The length of a shadow relative to the height of what casts it.</summary>
    public float length { get; private set; }

    /// <param name="projectionAngle">How far the ground is tilted away from the viewer, in degrees.</param>
    public void Cast(float direction, float length, Color color, float projectionAngle)
    {
        this.direction = direction;
        this.length = length;
        this.color = color;
        tilt = MathF.Cos(projectionAngle * MathF.PI / 180);
        RepaintInTime();
    }

    /// <summary>The shadow of a moving figure.</summary>
    /// <param name="picture">The picture of a shadow that points to the right.</param>
    public Quad GetShadow(Picture picture, Vector2 feet, float height)
    {
        var along = FindMiddle(height);
        return new()
        {
            picture = picture,
            position = feet + along,
            scale = Vector2.one * (2 * along.magnitude / picture.size.x),
            angle = MathF.Atan2(along.y, along.x) * (180 / MathF.PI),
            color = color,
        };
    }

    protected override void Paint(Painter painter)
    {
        var (sin, cos) = MathF.SinCos(direction * MathF.PI / 180);
        foreach (var (position, size) in things)
        {
            var along = FindMiddle(size.y);
            var across = new Vector2(-sin, cos * tilt) * (size.x / 2);
            painter.Push(new(along.x, along.y, across.x, across.y, position.x + along.x, position.y + along.y));
            painter.Fill(new(-Core, -Core, 2 * Core, 2 * Core), color, radius: Core);
            painter.Pop();
        }
    }

    /// <summary>The vector from the foot of a thing to the centre of its shadow.</summary>
    private Vector2 FindMiddle(float height)
    {
        var (sin, cos) = MathF.SinCos(direction * MathF.PI / 180);
        return new Vector2(cos, sin * tilt) * (length * height / 2);
    }
}
