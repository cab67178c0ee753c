namespace Stage.Windows.Components;

/// <summary>How a component appears or disappears.</summary>
public enum Appearance
{
    /// <summary>With a short animation, or none if the component already is in the wanted state.</summary>
    Animated,

    /// <summary>Without animation.</summary>
    Immediate,

    /// <summary>With the animation, even if the component is already visible.</summary>
    Again,
}
