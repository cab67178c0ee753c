using Desktop;
using Stage.Scene;
using static SDL.SDL3;

namespace Bench;

/// <summary>Where frames are drawn that nobody sees.</summary>
internal sealed class Display(string title, IWindowSurface surface)
{
    public const int Width = 1280;
    public const int Height = 720;

    public string title { get; } = title;

    /// <summary>On OpenGL without any display, and on the processor alone.</summary>
    public static void ForEach(Action<Display> measure)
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
        (surface as GlSurface)?.context.Flush(submit: true, synchronous: true); // or the next frame would pay for this one
        surface.Present();
    }
}
