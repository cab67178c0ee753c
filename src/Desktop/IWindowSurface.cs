using SkiaSharp;

namespace Desktop;

/// <summary>What a window's frames are drawn on.</summary>
public interface IWindowSurface : IDisposable
{
    /// <summary>The canvas for the next frame, in the window's present size in pixels.</summary>
    SKCanvas Begin(int width, int height);

    /// <summary>Shows what was drawn.</summary>
    void Present();
}
