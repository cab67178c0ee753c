using KX;

namespace Stage.Drawing;

/// <summary>
/// An image to draw on and to show as often as you like: fog that is wiped away, a panel that seldom changes. Its detail is
/// the share of the screen's pixels that it has.
/// </summary>
public sealed class Target(Vector2 size, float detail = 1) : IDisposable
{
    public Vector2 size { get; } = size;

    public float detail { get; } = detail;

    /// <summary>Whether nothing is on it: it was never drawn, or the device that held it is gone.</summary>
    public bool isEmpty => print == null || print.page.isGone;

    internal Print? print { get; set; }

    public void Dispose() => print?.page.Dispose();
}
