using Stage.Windows;
using Stage.Windows.Components;
using Stage.Windows.Layout;
using VL2.Matches;
using VL2.Matches.Replays;

namespace VL2.Gameplay.HUD;

/// <summary>Tells at the end of a replay how the match went. Who goes back in time sees it vanish.</summary>
internal sealed class ReplayEndComponent(Replay replay) : WindowComponent
{
    private const float BoardWidth = 940;

    private PanelComponent? board;

    protected override void Update(float elapsed)
    {
        base.Update(elapsed);
        if (board != null && !replay.isAtEnd)
        {
            RemovePart(board);
            board = null;
        }
        if (board != null || !replay.isAtEnd || replay.result is not { } match) return;
        board = AddPart(CreateBoard(match));
        board.motion.Appear();
    }

    private static PanelComponent CreateBoard(PlayedMatch match)
    {
        var board = new PanelComponent(PanelKind.Wood) { padding = (14, 14, 14, 23) }.Width(BoardWidth).Align(Align.Center);
        board.Add(new PanelComponent { padding = (20, 12) }).Add(new ScrollComponent(new StoryComponent(match)));
        return board;
    }
}
