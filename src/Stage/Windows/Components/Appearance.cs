namespace Stage.Windows.Components;

/// <summary>How a component comes into view or leaves it.</summary>
public enum Appearance
{
    /// <summary>The part comes with a short movement, if it wasn't there.</summary>
    Animated,

    /// <summary>At once.</summary>
    Immediate,

    /// <summary>The part comes with the whole movement, even if it was there already.</summary>
    Again,
}
