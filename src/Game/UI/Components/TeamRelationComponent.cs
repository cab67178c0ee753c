using Stage.Windows;
using Stage.Windows.Components;
using Stage.Windows.Layout;

namespace VL2.UI.Components;

/// <summary>A small label on the players at this machine and on their allies, such as "You" or "Ally".</summary>
public sealed class TeamRelationComponent : PanelComponent
{
    private readonly TextComponent text = new() { role = TextRole.Strong, maxLines = 1, bestFit = true };

    public TeamRelationComponent() : base(PanelKind.Wood)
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
