using Stage.Drawing;
using Stage.Scene;
using Stage.Windows.Routing;

namespace Stage.Windows;

/// <summary>Holds all windows, keeps them as large as the screen, and draws the selection above the one in which it is.</summary>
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

    /// <summary>Nobody sees what lies below a whole page.</summary>
    protected override void DrawChildren(Painter painter)
    {
        var lowest = Children.Count - 1;
        while (lowest > 0 && Children[lowest] is not LayoutWindow { hidesAllBelow: true }) lowest--;
        for (var i = Math.Max(0, lowest); i < Children.Count; i++)
        {
            Children[i].DrawTree(painter);
            if (Children[i] == WindowInput.Selected?.window) selection.Draw(painter); // a notice can lie over it
        }
    }
}
