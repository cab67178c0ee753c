using KX;
using Stage.Drawing;
using Stage.Windows.Surfaces;

namespace Stage.Windows.Components;

public enum PanelKind { Wood, Parchment, Hollow }

/// <summary>A painted background for other parts.</summary>
public class PanelComponent(PanelKind kind = PanelKind.Parchment) : WindowComponent, ISurface
{
    private IDrawing? drawing;

    public PanelKind kind { get; } = kind;

    /// <summary>The colour of the background; null for the theme's.</summary>
    public Color? color
    {
        get;
        set => (field, drawing) = (value, null);
    }

    /// <summary>Whether to draw the background.</summary>
    public bool isPainted { get; set; } = true;

    public Color ink => kind == PanelKind.Parchment ? Theme.ink : Theme.chalk;

    /// <summary>The colour of less important text. On wood, anything with less contrast than chalk would be hard to read.</summary>
    public Color paleInk => kind == PanelKind.Parchment ? Theme.paleInk : Theme.chalk;

    protected override void Draw(Painter painter)
    {
        if (isPainted) painter.Draw(drawing ??= Paint(), rect, Color.white);
    }

    private IDrawing Paint() => kind switch
    {
        PanelKind.Wood => new WoodSurface(color ?? Theme.wood, Theme.panelRadius),
        PanelKind.Hollow => new HollowSurface(color ?? Theme.hollow, Theme.slotRadius),
        _ => new ParchmentSurface(color ?? Theme.parchment, Theme.buttonRadius),
    };
}
