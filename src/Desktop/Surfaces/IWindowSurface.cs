using SkiaSharp;

namespace Desktop;

/// <summary>The surface on which a window's frames are drawn.</summary>
public interface IWindowSurface : IDisposable
{
    /// <summary>Returns the canvas for the next frame, at the window's current size in pixels.</summary>
    SKCanvas Begin(int width, int height);

    /// <summary>
    /// Whether the canvas still contains the last frame at the next <see cref="Begin"/>. Graphics cards don't keep it, because they alternate between
    /// several buffers.
    /// </summary>
    bool keepsFrames => false;

    /// <summary>Shows the frame.</summary>
    /// <param name="part">The only part of the frame that has changed; null for the whole frame.</param>
    void Present(SKRectI? part = null);
}
