using KX;
using Stage.Windows.Surfaces;

namespace Stage.Windows.Components;

public enum ButtonState { Normal, Highlighted, Pressed, Disabled }

public enum ButtonKind
{
    Quiet,

    /// <summary>The main action of a screen, or a selected item in a list.</summary>
    Next,

    /// <summary>A sheet of parchment that can be pressed as a whole.</summary>
    Card,

    /// <summary>Without a background: only the content is visible.</summary>
    Bare,
}

/// <summary>The background colours of a button by state. A colour that isn't set follows from the normal colour or the theme.</summary>
internal sealed class ButtonColors
{
    private readonly Color?[] backgrounds = new Color?[4];

    public void SetBackground(ButtonState state, Color? color) => backgrounds[(int)state] = color;

    public Color GetBackground(ButtonState state, ButtonKind kind)
    {
        if (backgrounds[(int)state] is { } own) return own;
        var normal = backgrounds[(int)ButtonState.Normal] ?? kind switch
        {
            ButtonKind.Next => Theme.accent,
            ButtonKind.Card => Theme.parchment,
            _ => Theme.quiet,
        };
        return state switch
        {
            ButtonState.Highlighted => normal.Lighter(0.2f),
            ButtonState.Disabled when kind == ButtonKind.Card => Color.Lerp(Theme.disabled, Theme.parchment, 0.5f), // its text must stay readable
            ButtonState.Disabled => Theme.disabled,
            _ => normal,
        };
    }
}
