namespace Stage.Windows.Components;

/// <summary>How a component comes into view or leaves it.</summary>
public enum Appearance
{
    /// <summary>With a short movement, if it changes anything.</summary>
    Animated,

    /// <summary>At once.</summary>
    Immediate,

    /// <summary>With the movement from its start, even if it was there already.</summary>
    Again,
}
