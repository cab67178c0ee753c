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
    /// <summary>Whatever the button says: nothing moves under the mouse.</summary>
    private const float NextWidth = 280;

    protected override void BuildLayout(Ui ui)
    {
        if (match.outcome == LocalStatus.Victory) ui.Root(new CelebrationComponent());
        ui.Root(ui.Column(
            Headline(ui),
            ui.Stack(ui.Scroll(new PodiumComponent(match, ShowCard).Grow(), new EndMatchResultsComponent(advice, isAwaited: server != null)).Tagged(Tag.Tag8))
                .MaxWidth(StoryBoard.Width).Grow(),
            ui.Centered([Leave(), ui.Button(default, "icon/replay", Tag.Tag5), ui.Button(default, "icon/chart", Tag.Tag7), .. WaysOn(ui)]))
            .Margin(Theme.screenMargin));
    }

    private Group Headline(Ui ui)
    {
        var words = ui.Column(new OutcomeComponent(Winners.Describe(match) ?? Localization.Get($"Match|{match.outcome}"), match.outcome), Reason(ui));
        words.layout = new LineLayout(true, 0);
        return words;
    }

    private TextComponent Reason(Ui ui)
    {
        var text = ui.Text(default, TextRole.Strong);
        (text.textAlign, text.maxLines, text.bestFit) = (TextAlign.Center, 2, true);
        text.SetValue(EndReason.Describe(match));
        return text.MaxWidth(StoryBoard.Width);
    }

    private ButtonComponent[] WaysOn(Ui ui) => nextMap == null
        ? [new NextStepComponent(PlayAgain) { kind = ButtonKind.Next }.MinWidth(NextWidth)]
        : [new NextStepComponent(PlayAgain), ui.NextButton(default, "icon/arrow", Tag.Tag6).Align(Align.Stretch)];

    /// <summary>To where the match was started from. The back key presses it too.</summary>
    private BackButtonComponent Leave()
    {
        var button = new BackButtonComponent { tag = Tag.Tag3 };
        button.SetText(server == null ? "Menu|ToMaps" : "Menu|Home");
        button.SetIcon(server == null ? "icon/map" : "icon/home");
        button.behaviour.action = BackAction.None;
        return button;
    }
}
