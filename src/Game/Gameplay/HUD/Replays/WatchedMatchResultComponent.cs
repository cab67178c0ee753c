using Stage.Scene;
using Stage.Windows;
using Stage.Windows.Layout;
using VL2.Gameplay.Summary;

namespace VL2.Gameplay.HUD;

/// <summary>Shows the result at the end of a watched match. It disappears when the viewer jumps back in time.</summary>
/// <param name="findEnd">Returns the result to show; null while there is none.</param>
internal sealed class WatchedMatchResultComponent(Func<PlayedMatch?> findEnd) : WindowComponent
{
    private MatchSummaryPanel? summary;

    protected override void Update(float elapsed)
    {
        base.Update(elapsed);
        var match = findEnd();
        if (summary != null && match == null)
        {
            RemovePart(summary);
            summary = null;
        }
        if (summary != null || match == null) return;
        summary = AddPart(new MatchSummaryPanel(match).Align(Align.Center));
        summary.motion.Appear();
    }
}

/// <summary>Follows a watched live match to its end, and leaves it after the viewer has had time to read the result.</summary>
internal sealed class SpectatedMatchEnd(HUDScreen hud) : Node
{
    private const float TimeToRead = 10;

    private readonly Battle battle = hud.gameplay.battle;
    private readonly ArmyHistory armies = new(hud.gameplay.battle);
    private float time;

    /// <summary>The description of the match; null until it has ended.</summary>
    public PlayedMatch? match { get; private set; }

    protected override void Update(float elapsed)
    {
        armies.Update();
        if (battle.status != Battle.Status.Stopped) return;
        match ??= LocalMatchSummary.Describe(battle, armies);
        time += elapsed;
        if (time >= TimeToRead && time - elapsed < TimeToRead) hud.Leave();
    }
}
