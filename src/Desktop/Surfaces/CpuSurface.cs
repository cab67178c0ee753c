using SDL;
using SkiaSharp;
using static SDL.SDL3;

namespace Desktop;

/// <summary>Draws without a graphics card: into memory of its own, which is then copied to the window.</summary>
public sealed unsafe class CpuSurface(SDL_Window* window) : IWindowSurface
{
    private SKSurface? surface;
    private SDL_Surface* pixels;

    public bool keepsFrames => true;

    public SKCanvas Begin(int width, int height)
    {
        if (surface == null || pixels->w != width || pixels->h != height) Resize(width, height);
        return surface!.Canvas;
    }

    public void Present(SKRectI? part = null)
    {
        // requested each time, because the window replaces its surface when its size changes
        var shown = SDL_GetWindowSurface(window);
        if (shown == null) return;
        var changed = SKRectI.Intersect(part ?? SKRectI.Create(pixels->w, pixels->h), SKRectI.Create(shown->w, shown->h));
        if (changed.IsEmpty) return;
        var place = new SDL_Rect { x = changed.Left, y = changed.Top, w = changed.Width, h = changed.Height };
        SDL_BlitSurface(pixels, &place, shown, &place);
        SDL_UpdateWindowSurfaceRects(window, &place, 1);
    }

    public void Dispose()
    {
        surface?.Dispose();
        SDL_DestroySurface(pixels);
    }

    private void Resize(int width, int height)
    {
        Dispose();
        pixels = SDL_CreateSurface(width, height, SDL_PixelFormat.SDL_PIXELFORMAT_XRGB8888);
        var info = new SKImageInfo(width, height, SKColorType.Bgra8888, SKAlphaType.Premul);
        surface = SKSurface.Create(info, pixels->pixels, pixels->pitch);
    }
}
