using KX;

namespace Stage.Windows.Components;

/// <summary>Somebody or something that stands on a page before the land behind it.</summary>
public interface IFigure
{
    /// <summary>The part of the place through which nobody sees.</summary>
    Rect body { get; }
}
