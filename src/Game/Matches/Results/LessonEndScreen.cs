using Stage.Texts;
using Stage.Windows.Layout;
using Stage.Windows;
using Stage.Windows.Components;
using VL2.Database;
using VL2.Library;
using VL2.UI;
using VL2.UI.Components;
using static VL2.Gameplay.Battle.Results;
using Result = VL2.Matches.CompletedMatchScreen.Result;

namespace VL2.Matches;

/// <summary>The end of a short lesson: what to remember of it, and the way to the next one. Whoever shows it hears what the player chooses.</summary>
public sealed class LessonEndScreen : Container
{
    private const float Width = 740;

    private MapHeader map = null!;
    private LocalStatus outcome;

    private bool isLearnt => outcome == LocalStatus.Victory;

    public void OnParametersPass(MapHeader map, LocalStatus outcome) => (this.map, this.outcome) = (map, outcome);

    public override WindowObject? GetNavigationDefault() => FindDown<ButtonComponent>(button => button.kind == ButtonKind.Next);

    protected override void BuildLayout(Ui ui)
    {
        var next = isLearnt ? Lessons.FindNext(map) : null;
        var (again, back) = (isLearnt ? ui.Button("Match|Again") : ui.NextButton("Match|Again"), new BackButtonComponent());
        again.SetCallback(() => Choose(Result.Rematch));
        back.behaviour.action = BackAction.None;
        back.AddCallback(() => Choose(Result.Continue));
        var buttons = ui.Row(back, ui.Spacer(), again);
        if (isLearnt)
        {
            var on = buttons.Add(ui.NextButton());
            if (next == null) on.SetText("Lesson|Back");
            else on.SetText("Match|Next", Localization.Get(next.tryOn!.GetTitle()));
            on.SetCallback(() => Choose(next == null ? Result.Continue : Result.NextMap));
        }
        var cheer = new OutcomeComponent(Localization.Get(isLearnt ? "Lesson|Learnt" : "Lesson|NotYet"), isLearnt ? outcome : LocalStatus.Draw);
        ui.Popup(Width, cheer, ui.Text(isLearnt ? map.description : "Lesson|TryAgain").Margin((0, 0, 0, Theme.smallGap)), buttons);
    }

    private void Choose(Result result)
    {
        if (state == WindowState.Shown) End((int)result);
    }
}
