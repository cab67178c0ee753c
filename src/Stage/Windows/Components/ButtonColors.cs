using KX;
using Stage.Windows.Surfaces;

namespace Stage.Windows.Components;

public enum ButtonState { Normal, Highlighted, Pressed, Disabled }

public enum ButtonKind
{
    Quiet,

    /// <summary>The main action. A screen has at most one.</summary>
    Next,

    /// <summary>A sheet that can be pressed as a whole.</summary>
    Card,

    /// <summary>Without a background: only the content is visible.</summary>
    Bare,
}

/// <summary>The background colours of a button by state. A state without one uses the normal colour, which defaults to the theme's.</summary>
internal sealed class ButtonColors
{
    private readonly Color?[] faces = new Color?[4];

    public void SetFace(ButtonState state, Color? color) => faces[(int)state] = color;

    public Color FaceIn(ButtonState state, ButtonKind kind)
    {
        if (faces[(int)state] is { } own) return own;
        var normal = faces[(int)ButtonState.Normal] ?? kind switch
        {
            ButtonKind.Next => Theme.accent,
            ButtonKind.Card => Theme.parchment,
            _ => Theme.quiet,
        };
        return state switch
        {
            ButtonState.Highlighted => normal.Lighter(0.2f),
            ButtonState.Disabled when kind == ButtonKind.Card => Color.Lerp(Theme.disabled, Theme.parchment, 0.5f), // it still has to be readable
            ButtonState.Disabled => Theme.disabled,
            _ => normal,
        };
    }
}
