using SDL;
using SkiaSharp;
using static SDL.SDL3;

namespace Desktop;

/// <summary>A picture of ours as the system takes it, for its mouse and its title bars.</summary>
internal static unsafe class SystemPicture
{
    /// <summary>Whoever asks for it destroys it.</summary>
    public static SDL_Surface* Create(SKBitmap bitmap)
    {
        var surface = SDL_CreateSurface(bitmap.Width, bitmap.Height, SDL_PIXELFORMAT_RGBA32);
        if (surface == null) throw new InvalidOperationException($"No picture for the system: {SDL_GetError()}");
        var format = new SKImageInfo(bitmap.Width, bitmap.Height, SKColorType.Rgba8888, SKAlphaType.Unpremul);
        bitmap.PeekPixels().ReadPixels(format, surface->pixels, surface->pitch);
        return surface;
    }
}
