using Desktop;
using KX.Engine;
using SkiaSharp;
using Stage.Drawing;
using Stage.Scene;
using Stage.Texts;
using Stage.Windows;
using static SDL.SDL3;

namespace Bench;

/// <summary>
/// What a frame costs: units in motion, a full page of the menu, and both. On OpenGL without any display, and on the
/// processor alone.
/// </summary>
internal static class DrawingBench
{
    private const int Width = 1280;
    private const int Height = 720;

    public static void Run()
    {
        SDL_SetHint("SDL_VIDEO_DRIVER", "offscreen");
        Localization.Load(ContentFolder.Of("texts"));
        using var window = new GameWindow("Benchmark", Width, Height);
        Measure(window.surface is GlSurface ? "OpenGL" : "no OpenGL here", window.surface);
        using var memory = new MemorySurface();
        Measure("processor", memory);
    }

    private static void Measure(string title, IWindowSurface surface)
    {
        Console.WriteLine($"{title,-28} median ms     99 % ms      CPU ms  bytes");
        foreach (var count in new[] { 1000, 3000, 10000 }) Measure($"{count:n0} sprites", surface, count, false);
        Measure("menu page", surface, 0, true);
        Measure("menu page, 3,000 sprites", surface, 3000, true);
        Console.WriteLine();
    }

    private static void Measure(string name, IWindowSurface surface, int sprites, bool withPage)
    {
        using var pictures = new Pictures(ContentFolder.Of("pictures"));
        var painter = new Painter(pictures);
        var stage = new FrameLoop();
        WindowSystem.Reset(stage);
        if (sprites > 0) stage.root.Insert(0, new SpriteField(pictures, sprites, new(Width, Height)));
        if (withPage) VL2.Gallery.Scene.Find("components/cards")!.Open(stage, pictures);
        var costs = Costs.Of(() => DrawFrame(stage, painter, surface));
        Console.WriteLine($"  {name,-26} {costs.median,9:0.00} {costs.slowest,11:0.00} {costs.processor,11:0.00} {costs.bytes,6:0}");
    }

    private static void DrawFrame(FrameLoop stage, Painter painter, IWindowSurface surface)
    {
        stage.Step(1 / 60f);
        var canvas = surface.Begin(Width, Height);
        canvas.Clear(SKColors.Black);
        painter.Begin(canvas, stage.pixelScale);
        stage.Draw(painter);
        painter.End();
        (surface as GlSurface)?.context.Flush(submit: true, synchronous: true); // or the next frame would pay for this one
        surface.Present();
        stage.End();
    }
}
