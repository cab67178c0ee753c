using Stage.Drawing;
using Stage.Scene;
using Stage.Windows.Routing;

namespace Stage.Windows;

/// <summary>Holds all windows, keeps them as large as the screen, and draws the selection above them.</summary>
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
        WindowSystem.StepInput();
        selection.Follow();
    }

    protected override void DrawOver(Painter painter) => selection.Draw(painter);
}
