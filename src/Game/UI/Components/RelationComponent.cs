using Stage.Windows;
using Stage.Windows.Components;
using Stage.Windows.Layout;

namespace VL2.UI.Components;

/// <summary>A small label that marks the player and their allies. Hidden for all other players.</summary>
public sealed class RelationComponent : PanelComponent
{
    private readonly TextComponent text = new() { role = TextRole.Strong, maxLines = 1, bestFit = true };

    public RelationComponent() : base(PanelKind.Wood)
    {
        padding = (9, 2, 9, 10);
        Add(text.Align(Align.Center));
    }

    public void SetRelation(Func<string>? relation)
    {
        active = relation != null;
        if (relation != null) text.SetText(relation);
    }
}
