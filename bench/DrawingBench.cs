using KX;
using KX.Engine;
using Stage.Drawing;
using Stage.Scene;
using Stage.Texts;

namespace Bench;

/// <summary>What a frame costs with moving units, with a menu page, and with both.</summary>
internal static class DrawingBench
{
    public static void Run()
    {
        Localization.Load(ContentFolder.Of("texts"));
        OffscreenDisplay.ForEach(Measure);
    }

    private static void Measure(OffscreenDisplay display)
    {
        Console.WriteLine($"{display.title,-28} median ms     99 % ms      CPU ms  bytes allocated");
        foreach (var count in new[] { 1000, 3000, 10000 }) Measure($"{count:n0} sprites", display, count, false);
        Measure("menu page", display, 0, true);
        Measure("menu page, 3,000 sprites", display, 3000, true);
        Console.WriteLine();
    }

    private static void Measure(string name, OffscreenDisplay display, int sprites, bool withPage)
    {
        using var pictures = new Pictures(ContentFolder.Of("pictures"));
        var shown = new ShownStage(display, pictures);
        if (sprites > 0) shown.loop.root.Insert(0, new SpriteField(pictures, sprites, new(OffscreenDisplay.Width, OffscreenDisplay.Height)));
        if (withPage) VL2.Gallery.Scene.Find("components/cards")!.Open(shown.loop, pictures);
        var costs = StepCosts.Of(() => shown.ShowFrame(1 / 60f, isNew: true)); // draws even a page that doesn't change
        Console.WriteLine($"  {name,-26} {costs.median,9:0.00} {costs.slowest,11:0.00} {costs.processor,11:0.00} {costs.bytes,6:0}");
    }
}

/// <summary>Many pictures of a unit, which all move and turn.</summary>
internal sealed class SpriteField : Node
{
    private const float UnitSize = 24;

    private readonly SpriteBatch spriteBatch;

    public SpriteField(Pictures pictures, int count, Vector2 field)
    {
        spriteBatch = Add(new SpriteBatch());
        var unit = pictures.Get("unit/valefolk/front");
        var random = new Random(1);
        for (var i = 0; i < count; i++)
        {
            spriteBatch.Add(new Quad
            {
                picture = unit,
                position = new(random.NextSingle() * field.x, random.NextSingle() * field.y),
                scale = Vector2.one * (UnitSize / unit.size.y),
                angle = random.NextSingle() * 360,
                color = Color.white,
                owner = i % 2 == 0 ? Color.Parse("#d8503a") : Color.Parse("#3a7ad8"),
            });
        }
    }

    protected override void Update(float elapsed)
    {
        foreach (ref var quad in spriteBatch.Quads)
        {
            quad.angle += 90 * elapsed;
            quad.position.x += MathF.Sin(quad.angle) * 20 * elapsed;
        }
    }
}
