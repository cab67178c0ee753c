using Stage.Drawing;
using Stage.Texts;
using Stage.Windows;
using Stage.Windows.Components;
using Stage.Windows.Layout;
using VL2.UI.Components;
using static VL2.Gameplay.Battle.Results;
using static VL2.ServerApi.HistoryListTO;

namespace VL2.Matches;

public sealed partial class CompletedMatchScreen
{
    private const float BoardWidth = 940, HeroSize = 136;

    protected override void BuildLayout(Ui ui)
    {
        if (outcome == LocalStatus.Victory) ui.Root(new CelebrationComponent());
        ui.Root(ui.Column(
            ui.Row(Bust(match.players[0]), Headline(ui).Grow(), Bust(FindOther())).Width(BoardWidth - 100),
            ui.Panel(PanelKind.Wood, ui.Panel(ui.Scroll(new StoryComponent(match))).Padding((20, 12)).Grow()).Padding((14, 14, 14, 23)).Width(BoardWidth).Grow(),
            ui.Centered(Leave(), ui.Button("Match|Watch", "icon/replay", Tag.Tag5), ui.NextButton("Match|Again", "icon/restart", Tag.Tag4))).Margin(Theme.screenMargin));
    }

    /// <summary>The heroes look over the edge of the board.</summary>
    private BustComponent Bust(HistoryItem.Player side)
        => new BustComponent(side, isBeaten: side.isMe ? outcome == LocalStatus.Defeat : isDecided && !side.win).Size(HeroSize, HeroSize).Align(Align.Center, Align.End).Margin((0, 0, 0, -Theme.gap - 4));

    private Group Headline(Ui ui)
    {
        var text = ui.Text(Tag.Tag2);
        (text.textAlign, text.maxLines, text.bestFit) = (TextAlign.Center, 1, true);
        return ui.Column(new OutcomeComponent(Localization.Get($"Match|{outcome}"), outcome), text);
    }

    /// <summary>The back key presses it too.</summary>
    private static BackButtonComponent Leave()
    {
        var button = new BackButtonComponent { tag = Tag.Tag3 };
        button.SetText("Menu|ToMaps");
        button.SetIcon("icon/map");
        button.behaviour.action = BackAction.None;
        return button;
    }

    /// <summary>The person here, or whom they have defeated.</summary>
    private HistoryItem.Player FindOther()
        => Array.Find(match.players[1..], side => side.isMe) ?? match.players[1];
}
