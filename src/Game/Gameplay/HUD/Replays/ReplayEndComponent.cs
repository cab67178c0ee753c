using Stage.Windows;
using Stage.Windows.Layout;
using VL2.Gameplay.Story;

namespace VL2.Gameplay.HUD;

/// <summary>Tells at the end of a replay how the match went. Who goes back in time sees it vanish.</summary>
internal sealed class ReplayEndComponent(Replay replay) : WindowComponent
{
    private StoryBoard? board;

    protected override void Update(float elapsed)
    {
        base.Update(elapsed);
        if (board != null && !replay.isAtEnd)
        {
            RemovePart(board);
            board = null;
        }
        if (board != null || !replay.isAtEnd || replay.result is not { } match) return;
        board = AddPart(new StoryBoard(match).Align(Align.Center));
        board.motion.Appear();
    }
}
