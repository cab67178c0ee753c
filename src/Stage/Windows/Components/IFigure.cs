using KX;

namespace Stage.Windows.Components;

/// <summary>Somebody who stands on a page before the land behind it.</summary>
public interface IFigure
{
    /// <summary>The part of their place through which nobody sees.</summary>
    Rect body { get; }
}
