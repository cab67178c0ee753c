using KX;

namespace Stage.Windows.Components;

/// <summary>A person or thing on a page, in front of the page's landscape.</summary>
public interface IForegroundFigure
{
    /// <summary>The opaque part of the figure's area.</summary>
    Rect body { get; }
}
