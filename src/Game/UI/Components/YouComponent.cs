using Stage.Windows;
using Stage.Windows.Components;
using Stage.Windows.Layout;

namespace VL2.UI.Components;

/// <summary>A small sign that says: this is you.</summary>
public sealed class YouComponent : PanelComponent
{
    public YouComponent() : base(PanelKind.Wood)
    {
        padding = (14, 2, 14, 10);
        var text = new TextComponent { role = TextRole.Strong };
        text.SetText("Match|You");
        Add(text.Align(Stage.Windows.Align.Center));
    }
}
