using SkiaSharp;

namespace Desktop;

/// <summary>What a window's frames are drawn on.</summary>
public interface IWindowSurface : IDisposable
{
    /// <summary>The canvas for the next frame, in the window's present size in pixels.</summary>
    SKCanvas Begin(int width, int height);

    /// <summary>Whether the last frame is still on the canvas. Graphics cards show one picture while they draw on another.</summary>
    bool keepsFrames => false;

    /// <summary>Shows what was drawn.</summary>
    /// <param name="part">Nothing else has changed.</param>
    void Present(SKRectI? part = null);
}
