using KX;
using Stage.Drawing;
using Stage.Particles;
using Stage.Scene;
using VL2.Gameplay;

namespace VL2.Gallery.Scenes.Meadow;

/// <summary>A building in its owner's colour, with smoke from its chimney.</summary>
internal sealed class Building : Node
{
    private static readonly Spray smoke = new("effect/smoke")
    {
        rate = 1.5f, loop = true, life = (3.5f, 4.5f), speed = (14, 20), direction = (75, 95), gravity = new(5, 1),
        angle = (-30, 30), spin = (-15, 15), scale = (0.45f, 0.7f),
        scaleOverLife = new(new(0, 0.3f), new(1, 1.6f)),
        colorOverLife = new(new(0, Color.clear), new(0.12f, Color.white.WithAlpha(0.9f)), new(0.5f, Color.white.WithAlpha(0.6f)), new(1, Color.clear)),
    };

    public Building(Picture picture, Vector2 place, PlayerColorPalette owner)
    {
        (position, depth) = (place, place.y);
        Add(new Sprite(picture) { pivot = new(0.5f, 0.14f), owner = owner.flagColor });
        if (Chimney(picture) is { } chimney) Add(new Emitter(smoke) { position = chimney, randomSeed = 7 }).Simulate(5, restart: true);
    }

    private static Vector2? Chimney(Picture picture) => picture.id.ToString() switch
    {
        "building/valefolk/house-2" => new(33, 108),
        "building/valefolk/forge-2" => new(30, 128),
        _ => null,
    };
}
