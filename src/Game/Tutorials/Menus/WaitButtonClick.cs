using Stage.Windows;
using Stage.Windows.Components;

namespace VL2.Tutorials;

/// <summary>A hand taps on a button until the player presses it.</summary>
public sealed class WaitButtonClick : MenuLessonStep
{
    /// <summary>The tag of the button.</summary>
    public string tutorialTag = "";

    /// <param name="step">The step's place in the lesson. The hand comes from another side in each, so that the player notices it anew.</param>
    internal override bool Begin(int step, Action onDone)
    {
        if (WindowSystem.Current?.FindDown<ButtonComponent>(button => button.tutorialTag == tutorialTag && button.isActiveInTree) is not { } button)
            return false;
        WindowSystem.Show<TutorialWaitForClickScreen>(screen => screen.OnParametersPass(button, step, isInvitation: true, onDone, sign));
        return true;
    }
}
