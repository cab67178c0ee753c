using Stage.Drawing;
using Stage.Windows;
using Stage.Windows.Components;
using Stage.Windows.Layout;
using VL2.Profiles;

namespace VL2.Tutorials;

/// <summary>The text of a lesson's step with its progress bar for victories and its countdown.</summary>
internal sealed class MenuLessonTextComponent : PanelComponent
{
    private readonly TextComponent text = new() { role = TextRole.Strong, textAlign = TextAlign.Center };
    private readonly TutorialProgressVictoryComponent victories = new();
    private readonly CountdownComponent time = new() { role = TextRole.Heading, textAlign = TextAlign.Center };

    public MenuLessonTextComponent()
    {
        (layout, padding) = (LineLayout.Column(Theme.smallGap), (Theme.gap, 12, Theme.gap, 18));
        foreach (var part in (WindowComponent[])[text, victories, time]) Add(part);
    }

    /// <param name="secondsLeft">Returns the seconds until the lesson continues; null to hide the countdown.</param>
    public void SetInfo(MenuLessonText? sign, Func<double>? secondsLeft = null)
    {
        active = sign != null;
        text.SetText(sign?.text ?? default);
        victories.SetInfo(sign?.victories ?? 0);
        time.active = secondsLeft != null;
        time.SetTime(secondsLeft ?? (() => -1));
    }
}

/// <summary>A progress bar for the player's victories. It is hidden once the goal is reached.</summary>
internal sealed class TutorialProgressVictoryComponent : ProgressComponent
{
    public void SetInfo(int winsCount)
    {
        var wins = TutorialCounter.Get(TutorialCounterId.GameVictory);
        active = wins < winsCount;
        if (!active) return;
        SetValue(wins / (float)winsCount);
        label.SetText("Tutorial|Victories", wins, winsCount);
    }
}
