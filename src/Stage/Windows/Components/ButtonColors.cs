using KX;
using Stage.Windows.Surfaces;

namespace Stage.Windows.Components;

public enum ButtonState { Normal, Highlighted, Pressed, Disabled }

public enum ButtonKind
{
    Quiet,

    /// <summary>The one thing to press next. A screen has one of these, or none.</summary>
    Next,

    /// <summary>A sheet that can be pressed as a whole.</summary>
    Card,

    /// <summary>The button has no board: only its content is seen.</summary>
    Bare,
}

/// <summary>The colours of a button's face in each state. Where none is set, a state follows the normal one, and that the theme.</summary>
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
            ButtonState.Disabled when kind == ButtonKind.Card => Color.Lerp(Theme.disabled, Theme.parchment, 0.5f), // which still wants to be read
            ButtonState.Disabled => Theme.disabled,
            _ => normal,
        };
    }
}
