/*
 * Tells the player whether the lesson is learnt and offers to repeat it, to leave or to go on.
 * OnParametersPass has to run before BuildLayout, which reads the map and the outcome. The buttons
 * end the window through Choose with a Result as a number, which MatchEndFlow casts back in
 * Navigate.
 */
using Stage.Texts;
using Stage.Windows;
using Stage.Windows.Components;
using Stage.Windows.Layout;
using VL2.Database;
using VL2.Library;
using VL2.UI.Components;
using static VL2.Gameplay.Battle.Results;
using Result = VL2.Matches.CompletedMatchScreen.Result;

namespace VL2.Matches;

/// <summary>The window at the end of a lesson, in which the player chooses what comes next.</summary>
public sealed class LessonEndScreen : EndScreen
{
    private const float Width = 740;

    private MapHeader map = null!;
    private LocalStatus outcome;

    private bool isLearnt => outcome == LocalStatus.Victory;

    public void OnParametersPass(MapHeader map, LocalStatus outcome) => (this.map, this.outcome) = (map, outcome);

    public override WindowObject? GetNavigationDefault() => FindInChildren<ButtonComponent>(button => button.kind == ButtonKind.Next);

    protected override void BuildLayout(UiBuilder ui)
    {
        // A defeat is passed on as a draw here, so the component gets either Victory or Draw.
        var cheer = new OutcomeComponent(() => Localization.Get(isLearnt ? "Lesson|Learnt" : "Lesson|NotYet"), isLearnt ? outcome : LocalStatus.Draw);
        // NextButton is used once in either case, here or in CreateNextButton, so
        // GetNavigationDefault has a single main button to find.
        var again = isLearnt ? ui.Button("Match|Again") : ui.NextButton("Match|Again");
        again.SetCallback(() => Choose(Result.Rematch));
        ui.Popup(Width, cheer, ui.Text(isLearnt ? map.description : "Lesson|TryAgain").Margin((0, 0, 0, Theme.smallGap)),
            ui.Row([CreateWayBack(), ui.Spacer(), again, .. isLearnt ? new[] { CreateNextButton(ui) } : []]));
    }

    private BackButtonComponent CreateWayBack()
    {
        // The button's own back action is switched off, since the callback ends the window with a
        // result.
        var button = new BackButtonComponent { behaviour = { action = BackAction.None } };
        button.AddCallback(() => Choose(Result.Continue));
        return button;
    }

    private ButtonComponent CreateNextButton(UiBuilder ui)
    {
        var (button, next) = (ui.NextButton(), ArticleLessons.FindNext(map));
        // Without a next lesson the button stays but becomes a way back, and gives Continue like
        // the back button.
        if (next == null) button.SetText("Lesson|Back");
        else button.SetText("Match|Next", next.tryOn!.GetTitle());
        button.SetCallback(() => Choose(next == null ? Result.Continue : Result.NextMap));
        return button;
    }

    private void Choose(Result result)
    {
        // A press in another state, such as a second one while the window closes, has no effect.
        if (state == WindowState.Shown) End((int)result);
    }
}
