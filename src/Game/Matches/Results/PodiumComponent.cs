using Stage.Windows;
using Stage.Windows.Components;
using Stage.Windows.Layout;
using VL2.Database.Map;
using VL2.Gameplay.Story;
using static VL2.Gameplay.Battle.Results;

namespace VL2.Matches;

/// <summary>All who have fought, side by side from the first to the last: who has won is seen at once.</summary>
internal sealed class PodiumComponent : WindowComponent
{
    /// <summary>Between two places, and what the winner stands above them.</summary>
    private const float StepHeight = 9, WinnerHeight = 46;

    private readonly PlayedMatch match;

    public PodiumComponent(PlayedMatch match, Action<PlayedMatch.Player> onPressed)
    {
        this.match = match;
        layout = new LineLayout(false, Theme.gap, Align.Center);
        var steps = match.players.Select(FindStep).ToArray();
        var names = new AlikeTexts();
        foreach (var (player, step) in match.players.Zip(steps))
            Add(new FighterComponent(match, player, IsBeaten(player), step, steps.Max(), names)).SetCallback(() => onPressed(player));
    }

    /// <summary>Otherwise nobody has won, or others still fight after the player's defeat.</summary>
    private bool isDecided => match.players[0].win;

    private float leastStep => StepComponent.IsNarrow(match) ? 98
        : Array.Exists(match.players, player => StepComponent.HasTwoLines(match, player)) ? 72 : 68;

    /// <summary>Partners stand equally high, and so does everybody where nobody has won.</summary>
    private float FindStep(PlayedMatch.Player player, int place)
    {
        if (!isDecided) return leastStep + StepHeight;
        var below = match.mode == Mode.COOP ? 0 : match.players.Length - 1 - place;
        return leastStep + StepHeight * below + (player.win ? WinnerHeight : 0);
    }

    /// <summary>Who plays alone is only beaten when the match has told them so. Others can be out long before somebody has won.</summary>
    private bool IsBeaten(PlayedMatch.Player side)
        => !side.win && ((side.isPerson && match.outcome == LocalStatus.Defeat)
            || ((isDecided || side.defeat != DefeatStatus.None) && (match.isSofaMatch || !side.isMe)));
}
