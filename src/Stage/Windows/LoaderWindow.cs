using Stage.Windows.Components;
using Stage.Windows.Layout;

namespace Stage.Windows;

/// <summary>The plain loader: a shade over everything, and a ring of dots that runs round.</summary>
public sealed class LoaderWindow : LayoutWindow
{
    protected override void BuildLayout(Ui ui) => ui.Popup(200, new WaitingComponent().Align(Align.Center));
}
