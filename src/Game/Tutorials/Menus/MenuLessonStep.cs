using KX.Content;
using Stage.Windows;
using Stage.Windows.Components;
using VL2.Chat;
using VL2.Database;
using VL2.UI;

namespace VL2.Tutorials;

/// <summary>A step of a lesson in the menus.</summary>
public abstract class MenuLessonStep
{
    /// <summary>The text of the step; null if it needs none.</summary>
    public MenuLessonText? sign;

    /// <param name="step">The step's index in the lesson.</param>
    /// <param name="onDone">Called when the step is done.</param>
    /// <returns>False if the step can't begin, for example because its button isn't on the current page. The lesson then ends.</returns>
    internal abstract bool Begin(int step, Action onDone);
}

/// <summary>The text of a step.</summary>
public sealed class MenuLessonText
{
    public LocalizationKey text;

    /// <summary>The goal of the progress bar for victories; 0 for no progress bar.</summary>
    public int victories;
}

/// <summary>Points a hand at a button. The lesson continues when the player presses the button, or at once if its page is already open.</summary>
public sealed class WaitButtonClick : MenuLessonStep
{
    /// <summary>The <see cref="ButtonComponent.tutorialTag"/> of the button.</summary>
    public string tutorialTag = "";

    /// <param name="step">The step's index in the lesson. It influences the side from which the hand comes.</param>
    internal override bool Begin(int step, Action onDone)
    {
        if (WindowSystem.Current?.FindInChildren<ButtonComponent>(
                button => button.tutorialTag == tutorialTag && button.isActiveInTree) is not { } button)
            return false;
        if (button == HomeScreen.current?.openTab) onDone();
        else WindowSystem.Show<TutorialWaitForClickScreen>(screen => screen.OnParametersPass(button, step, isInvitation: true, onDone, sign));
        return true;
    }
}

/// <summary>Waits for some seconds before the next step.</summary>
public sealed class Wait : MenuLessonStep
{
    public float seconds;

    internal override bool Begin(int step, Action onDone)
        => WindowSystem.Show<TutorialMetaScreen>(screen => screen.OnParametersPass(sign, seconds, onDone)) != null;
}

/// <summary>Sends the player a chat message from a computer player. The lesson continues at once.</summary>
public sealed class SendBotMessage : MenuLessonStep
{
    public BotFriendInfo? neighbour;

    public LocalizationKey text;

    internal override bool Begin(int step, Action onDone)
    {
        if (neighbour == null) return false;
        ChatManager.instance.SendBotMessage(neighbour, text);
        onDone();
        return true;
    }
}
