using Desktop;
using SkiaSharp;
using Stage.Drawing;
using Stage.Scene;
using Stage.Windows;
using static SDL.SDL3;

namespace Bench;

/// <summary>An offscreen surface for frames.</summary>
internal sealed class OffscreenDisplay(string title, IWindowSurface surface)
{
    public const int Width = 1280;
    public const int Height = 720;

    public string title { get; } = title;

    /// <summary>Measures with OpenGL, but without a real display, and then with the processor alone.</summary>
    public static void ForEach(Action<OffscreenDisplay> measure)
    {
        SDL_SetHint("SDL_VIDEO_DRIVER", "offscreen");
        using var window = new GameWindow("Benchmark", Width, Height);
        measure(new(window.surface is GlSurface ? "OpenGL" : "no OpenGL here", window.surface));
        using var memory = new MemorySurface();
        measure(new("processor", memory));
    }

    public void Show(FramePainter painter)
    {
        if (!painter.Paint(pixelScale: 1, () => surface.Begin(Width, Height))) return;
        (surface as GlSurface)?.context.Flush(submit: true, synchronous: true); // waits for the graphics card
        surface.Present();
    }
}

/// <summary>A separate stage, whose frames are drawn on a display.</summary>
internal sealed class ShownStage
{
    private readonly OffscreenDisplay display;
    private readonly FramePainter painter;

    public ShownStage(OffscreenDisplay display, Pictures pictures)
    {
        this.display = display;
        painter = new(loop, pictures);
        WindowSystem.Reset(loop);
    }

    public FrameLoop loop { get; } = new();

    /// <summary>Advances by one frame, and draws it.</summary>
    /// <param name="isNew">Whether everything is drawn again, including what hasn't changed.</param>
    public void ShowFrame(float seconds, bool isNew = false)
    {
        loop.Step(seconds);
        if (isNew) painter.Repaint();
        Draw();
        loop.End();
    }

    /// <summary>Draws the current frame, unless nothing has changed since the last one.</summary>
    public void Draw() => display.Show(painter);
}

/// <summary>A surface in memory, which is drawn by the processor.</summary>
internal sealed class MemorySurface : IWindowSurface
{
    private SKSurface? surface;

    public SKCanvas Begin(int width, int height) => (surface ??= SKSurface.Create(new SKImageInfo(width, height))).Canvas;

    public void Present(SKRectI? part) { }

    public void Dispose() => surface?.Dispose();
}
