using Stage.Windows;
using Stage.Windows.Components;
using Stage.Windows.Layout;
using VL2.Database;
using VL2.UI.Components;

namespace VL2.Gameplay.HUD;

/// <summary>The number of one side beside its emblem. Who leads is larger.</summary>
internal sealed class ScoreComponent : WindowComponent
{
    private const float LeaderScale = 1.2f;

    private readonly TextComponent value = new() { role = TextRole.Button };
    private int shown = -1;

    public ScoreComponent(PlayerInfo side)
    {
        layout = new LineLayout(false, 4);
        var emblem = Add(new EmblemComponent().Size(26, 30).Align(Align.Center));
        emblem.SetSide(side);
        Add(value.MinWidth(34).Align(Align.Center));
    }

    public void SetScore(int score, bool isLeading)
    {
        motion.ScaleTo(isLeading ? LeaderScale : 1);
        if (score == shown) return;
        shown = score;
        value.SetValue(score);
    }
}
