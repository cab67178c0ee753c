using Stage.Drawing;
using Stage.Texts;
using Stage.Windows;
using Stage.Windows.Components;
using Stage.Windows.Layout;
using VL2.UI.Components;
using static VL2.Gameplay.Battle.Results;

namespace VL2.Matches;

public sealed partial class CompletedMatchScreen
{
    private const float BoardWidth = 940, HeroSize = 136, TrophySize = 44;

    protected override void BuildLayout(Ui ui)
    {
        if (outcome == LocalStatus.Victory) ui.Root(new CelebrationComponent());
        ui.Root(ui.Column(
            ui.Row(Bust(match.players[0]), Headline(ui).Grow(), Bust(FindOther())).Width(BoardWidth - 100),
            ui.Panel(PanelKind.Wood, ui.Panel(ui.Scroll(new StoryComponent(match))).Padding((20, 12)).Grow())
                .Padding((14, 14, 14, 23)).Width(BoardWidth).Grow(),
            ui.Centered([Leave(), ui.Button("Match|Watch", "icon/replay", Tag.Tag5), .. WaysOn(ui)])).Margin(Theme.screenMargin));
    }

    private ButtonComponent[] WaysOn(Ui ui) => nextMap == null
        ? [ui.NextButton("Match|Again", "icon/restart", Tag.Tag4)]
        : [ui.Button("Match|Again", "icon/restart", Tag.Tag4), ui.NextButton(default, "icon/arrow", Tag.Tag6).Align(Align.Stretch)];

    /// <summary>The heroes look over the edge of the board.</summary>
    private BustComponent Bust(PlayedMatch.Player side)
        => new BustComponent(side, IsBeaten(side)).Size(HeroSize, HeroSize).Align(Align.Center, Align.End).Margin((0, 0, 0, -Theme.gap - 4));

    private Group Headline(Ui ui)
    {
        var text = ui.Text(Tag.Tag2);
        (text.textAlign, text.maxLines, text.bestFit) = (TextAlign.Center, 1, true);
        return ui.Column(new OutcomeComponent(Winners.Describe(match) ?? Localization.Get($"Match|{outcome}"), outcome), ui.Centered([.. Trophy(), text]));
    }

    private IEnumerable<WindowObject> Trophy()
    {
        if (victory is not ({ isFirst: true } or { isFastest: true })) yield break;
        var picture = victory.isFirst ? MarksComponent.GetPicture(victory.strength) : "icon/clock";
        yield return new TrophyComponent(picture).Size(TrophySize, TrophySize).Align(Align.Center).Margin((0, -TrophySize / 4)); // the line stays low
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

    /// <summary>Who plays alone is only beaten when the match has told them so.</summary>
    private bool IsBeaten(PlayedMatch.Player side)
        => !side.win && ((side.isPerson && outcome == LocalStatus.Defeat) || (isDecided && (match.isShared || !side.isMe)));

    /// <summary>A person here, or whom they have defeated.</summary>
    private PlayedMatch.Player FindOther()
        => Array.Find(match.players[1..], side => side.isPerson) ?? match.players[1];
}
