using KX;
using Stage.Drawing;
using Stage.Scene;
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

    /// <summary>Only its content is seen.</summary>
    Bare,
}

// Its colours, one for each state.
public partial class ButtonComponent
{
    private readonly Color?[] colors = new Color?[4];
    private readonly Color?[] labelColors = new Color?[4];
    private ButtonSurface? surface;

    public ButtonKind kind { get; set; }

    /// <summary>A way on or out of its window: it is seen without scrolling.</summary>
    public bool isWay
    {
        get => field || kind == ButtonKind.Next;
        set;
    }

    public bool interactable { get; private set; } = true;

    public ButtonState state => !interactable ? ButtonState.Disabled
        : isDown ? ButtonState.Pressed
        : isPointedAt ? ButtonState.Highlighted
        : ButtonState.Normal;

    public Color ink => kind switch
    {
        ButtonKind.Card => Theme.ink,
        ButtonKind.Bare => parent?.FindUp<ISurface>()?.ink ?? Theme.chalk,
        _ => Theme.chalk,
    };

    public Color paleInk => ink.WithAlpha(0.75f);

    public void SetEnabled() => SetEnabledState(true);
    public void SetDisabled() => SetEnabledState(false);

    public virtual void SetEnabledState(bool state)
    {
        interactable = state;
        icon.look = state ? Look.Normal : Look.Grey;
    }

    /// <summary>A colour of its own in place of the theme's; the other states follow it.</summary>
    public void SetColor(Color? color) => SetColor(ButtonState.Normal, color);
    public void SetColor(ButtonState state, Color? color) => colors[(int)state] = color;

    public void SetLabelColor(ButtonState state, Color? color) => labelColors[(int)state] = color;

    protected override void Draw(Painter painter)
    {
        label.color = labelColors[(int)state] ?? labelColors[0];
        if (kind == ButtonKind.Bare) return;
        var color = ColorOf(state);
        if (surface == null || surface.color != color || surface.isDown != isDown)
            surface = new(color, Theme.buttonRadius, isDown);
        painter.Draw(surface, new(0, 0, size.x, size.y), Color.white);
    }

    /// <summary>What stands on the face sinks with it.</summary>
    protected override void DrawChildren(Painter painter)
    {
        var sinks = isDown && kind != ButtonKind.Bare;
        if (sinks) painter.Push(Transform2D.identity with { ty = ButtonSurface.Travel });
        base.DrawChildren(painter);
        if (sinks) painter.Pop();
    }

    private Color ColorOf(ButtonState state)
    {
        if (colors[(int)state] is { } own) return own;
        var normal = colors[0] ?? kind switch
        {
            ButtonKind.Next => Theme.accent,
            ButtonKind.Card => Theme.parchment,
            _ => Theme.quiet,
        };
        return state switch
        {
            ButtonState.Highlighted => normal.Lighter(0.2f),
            ButtonState.Disabled => Theme.disabled,
            _ => normal,
        };
    }
}
