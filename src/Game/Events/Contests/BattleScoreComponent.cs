using Stage.Windows;
using Stage.Windows.Components;
using Stage.Windows.Layout;

namespace VL2.Events.Contests;

/// <summary>
/// The score of one of the player's tournament battles, or a dash if the battle wasn't played. Scores that count for the ranking are highlighted.
/// </summary>
internal sealed class BattleScoreComponent : ButtonComponent
{
    private const float Width = 78, Height = 56, Edge = 5;

    public BattleScoreComponent()
    {
        label.role = TextRole.Number;
        padding = padding with { left = Edge, right = Edge };
        this.Size(Width, Height);
    }

    public void SetInfo(int? score, bool counts)
    {
        kind = ButtonKind.Card;
        SetColor(counts ? Theme.accent : null);
        if (score != null) label.SetValue(score.Value);
        else label.SetValue("\u2013");
    }
}
