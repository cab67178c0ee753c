using SDL;
using SkiaSharp;
using static SDL.SDL3;

namespace Desktop;

/// <summary>Converts a picture for the system, for cursors and window icons.</summary>
internal static unsafe class SystemPicture
{
    /// <summary>Copies a picture into an SDL surface, which the caller must destroy.</summary>
    public static SDL_Surface* Create(SKBitmap bitmap)
    {
        var surface = SDL_CreateSurface(bitmap.Width, bitmap.Height, SDL_PIXELFORMAT_RGBA32);
        if (surface == null) throw new InvalidOperationException($"The system can't show a picture: {SDL_GetError()}");
        var format = new SKImageInfo(bitmap.Width, bitmap.Height, SKColorType.Rgba8888, SKAlphaType.Unpremul);
        bitmap.PeekPixels().ReadPixels(format, surface->pixels, surface->pitch);
        return surface;
    }
}
