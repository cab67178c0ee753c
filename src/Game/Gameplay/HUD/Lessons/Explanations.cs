using Stage.Windows;
using VL2.Database.Map.TutorialActions;
using VL2.Gameplay.Modules.Tutorials;

namespace VL2.Gameplay.HUD;

/// <summary>Shows the sentences of a lesson for which the match waits, one after the other, with the buildings of which they speak.</summary>
internal sealed class Explanations(HUDScreen hud)
{
    private HintsScreen? open;

    /// <summary>The sentence that was shown last, until the lesson has heard that it was read.</summary>
    private int shown;

    private TutorialsModule lessons => hud.gameplay.battle.tutorials;

    public void Follow()
    {
        if (open is { isOnScreen: false } && hud.gameplay.battle.status == Battle.Status.Started)
        {
            open = null;
            hud.controls!.player.TellLesson(LessonEvent.Pressed);
        }
        if (!lessons.isExplaining) shown = 0;
        else if (open == null && lessons.values.sentence != shown && lessons.Find<Say>(lessons.values.sentence) is { } sentence)
        {
            shown = lessons.values.sentence;
            open = WindowSystem.Show<HintsScreen>(screen =>
                screen.OnParametersPass(hud, LessonComponent.FindText(sentence, hud.controls!.device),
                    [.. HighlightView.FindTaught(hud.gameplay.battle)]));
        }
    }
}
