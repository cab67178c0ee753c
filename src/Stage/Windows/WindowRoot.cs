using Stage.Drawing;
using Stage.Scene;
using Stage.Windows.Routing;

namespace Stage.Windows;

/// <summary>Contains all windows, fits them to the screen, and draws the frame around the selected part.</summary>
internal sealed class WindowRoot : Node
{
    public SelectionFrame selection { get; } = new();

    public void LayOut()
    {
        for (var i = 0; i < Children.Count; i++)
        {
            if (Children[i] is not LayoutWindow window) continue;
            window.FitToScreen();
            window.UpdateLayout();
        }
        WindowInput.Step();
        selection.Follow();
    }

    /// <summary>Skips windows that are completely covered.</summary>
    protected override void DrawChildren(Painter painter)
    {
        var lowest = Children.Count - 1;
        while (lowest > 0 && Children[lowest] is not LayoutWindow { hidesAllBelow: true }) lowest--;
        for (var i = Math.Max(0, lowest); i < Children.Count; i++)
        {
            Children[i].DrawTree(painter);
            if (Children[i] == WindowInput.Selected?.window) selection.Draw(painter); // windows above this one may cover the frame
        }
    }
}
