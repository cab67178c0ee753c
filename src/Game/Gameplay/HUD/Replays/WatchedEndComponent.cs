using Stage.Windows;
using Stage.Windows.Layout;
using VL2.Gameplay.Story;

namespace VL2.Gameplay.HUD;

/// <summary>Tells at the end of a watched match how that went. Who goes back in time sees it vanish.</summary>
/// <param name="findEnd">Null while the match goes on.</param>
internal sealed class WatchedEndComponent(Func<PlayedMatch?> findEnd) : WindowComponent
{
    private StoryBoard? board;

    protected override void Update(float elapsed)
    {
        base.Update(elapsed);
        var match = findEnd();
        if (board != null && match == null)
        {
            RemovePart(board);
            board = null;
        }
        if (board != null || match == null) return;
        board = AddPart(new StoryBoard(match).Align(Align.Center));
        board.motion.Appear();
    }
}
