using Stage.Windows;
using Stage.Windows.Components;

namespace VL2.Tutorials;

/// <summary>A hand taps on a button until the player presses it.</summary>
public sealed class WaitButtonClick
{
    /// <summary>That of the button.</summary>
    public string tutorialTag = "";

    /// <param name="step">From another side the player notices the hand anew.</param>
    /// <returns>False where there is no such button.</returns>
    internal bool Begin(int step, Action onPressed)
    {
        if (WindowSystem.Current?.FindDown<ButtonComponent>(button => button.tutorialTag == tutorialTag && button.isActiveInTree) is not { } button)
            return false;
        WindowSystem.Show<TutorialWaitForClickScreen>(screen => screen.OnParametersPass(button, step, isInvitation: true, onPressed));
        return true;
    }
}
