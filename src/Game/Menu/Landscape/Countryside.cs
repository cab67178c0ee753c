using KX;
using KX.Content;
using Stage.Drawing;
using Stage.Scene;
using Stage.Windows.Surfaces;

namespace VL2.Menu;

/// <summary>
/// A village among hills, in whatever size it gets. Now and then a breeze turns the sails of its mill and takes the clouds along,
/// and some birds pass.
/// </summary>
public sealed class Countryside : Node
{
    /// <summary>The height at which pictures have their usual size.</summary>
    private const float UsualHeight = 620;

    private const float SailsSpeed = 75, CloudsSpeed = 26;

    private static readonly BackdropSurface land = new(Color.Parse("#86c8e6"), Color.Parse("#85b24c"), 2.2f);

    /// <summary>What stands where: the part of the width, the hill, and how large.</summary>
    private static readonly (PictureId picture, float x, int hill, float scale)[] village =
    [
        ("nature/pine", 0.155f, 1, 0.5f), ("nature/tree", 0.18f, 1, 0.55f), ("nature/pine", 0.205f, 1, 0.6f), ("nature/haystack", 0.312f, 2, 0.5f),
        ("building/valefolk/house-2", 0.355f, 2, 0.62f), ("nature/tree", 0.392f, 2, 0.65f), ("building/valefolk/house-1", 0.425f, 2, 0.62f),
        ("building/valefolk/house-3", 0.475f, 2, 0.62f), ("building/valefolk/house-1", 0.525f, 2, 0.62f), ("nature/tree", 0.555f, 2, 0.7f),
        ("nature/tree", 0.62f, 1, 0.5f), ("nature/tree", 0.645f, 1, 0.55f), ("nature/pine", 0.67f, 1, 0.55f), ("nature/haystack", 0.72f, 2, 0.5f),
        ("nature/pine", 0.9f, 0, 0.45f), ("nature/tree", 0.93f, 0, 0.45f),
    ];

    private readonly Breeze breeze = new();
    private readonly Node mill = new();
    private readonly Cutout sails;
    private readonly Cutout[] clouds, houses;
    private readonly Flock flock;
    private Vector2 arrangedSize;

    public Countryside()
    {
        clouds = [.. Enumerable.Range(0, 4).Select(_ => Add(new Cutout("effect/cloud") { pivot = new(0.5f, 0.5f) }))];
        flock = Add(new Flock());
        houses = [.. village.Select(thing => Add(new Cutout(thing.picture) { pivot = new(0.5f, 0.88f) }))];
        Add(mill).Add(new Cutout("nature/windmill", isStill: true) { position = new(-75, -178) });
        sails = mill.Add(new Cutout("nature/windmill-sails") { position = new(-5, -100), pivot = new(0.5f, 0.5f) });
    }

    private float unit => size.y / UsualHeight;

    protected override void Update(float elapsed)
    {
        if (size != arrangedSize) Arrange();
        var wind = breeze.Blow(elapsed);
        if (!breeze.isBlowing) flock.active = false;
        if (wind <= 0) return;
        sails.angle += SailsSpeed * wind;
        foreach (var cloud in clouds) Drift(cloud, CloudsSpeed * cloud.scale.x * wind);
        flock.Fly(size, breeze);
    }

    /// <summary>Whoever leaves on the right comes back on the left.</summary>
    private void Drift(Cutout cloud, float way)
    {
        var beyond = cloud.size.x * cloud.scale.x;
        var x = cloud.position.x + way;
        cloud.position = new(x > size.x + beyond ? -beyond : x, cloud.position.y);
    }

    private void Arrange()
    {
        arrangedSize = size;
        // a low and broad land shows its houses larger than a high one
        var scale = MathF.Max(unit, 0.49f);
        for (var i = 0; i < clouds.Length; i++)
        {
            clouds[i].position = new(size.x * (0.16f + 0.27f * i), size.y * (0.2f + 0.08f * (i * 2 % 3)));
            clouds[i].scale = Vector2.one * (scale * (0.7f + 0.25f * (i % 3)));
        }
        foreach (var (thing, (_, x, hill, size)) in houses.Zip(village)) Stand(thing, x, hill, size * scale);
        Stand(mill, 0.262f, 2, scale * 0.8f);
    }

    private void Stand(Node thing, float x, int hill, float scale)
    {
        thing.position = new(size.x * x, land.FindHilltop(size, hill, size.x * x) + 18 * scale);
        thing.scale = Vector2.one * scale;
    }

    protected override void Draw(Painter painter) => painter.Draw(land, new(0, 0, size.x, size.y), Color.white);

    protected override void DrawChildren(Painter painter)
    {
        painter.PushClip(new(0, 0, size.x, size.y));
        base.DrawChildren(painter);
        painter.PopClip();
    }
}
