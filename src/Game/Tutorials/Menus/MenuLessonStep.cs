using KX.Content;
using Stage.Windows;
using Stage.Windows.Components;
using VL2.Chat;
using VL2.Database;
using VL2.UI;

namespace VL2.Tutorials;

/// <summary>Something that a lesson in the menus does before it goes on.</summary>
public abstract class MenuLessonStep
{
    /// <summary>What the lesson says meanwhile; null if the player understands it without words.</summary>
    public MenuSign? sign;

    /// <param name="step">The step's place in the lesson, from 0 on.</param>
    /// <param name="onDone">Leads on to the next step.</param>
    /// <returns>False if there is nothing here that the step could be about. Then the lesson ends.</returns>
    internal abstract bool Begin(int step, Action onDone);
}

/// <summary>A few words of a lesson in the menus.</summary>
public sealed class MenuSign
{
    public LocalizationKey text;

    /// <summary>The number of victories to which a bar shows the way, until the player has them all; 0 for none.</summary>
    public int victories;
}

/// <summary>A hand taps on a button until the player presses it. Whoever is there already goes on at once.</summary>
public sealed class WaitButtonClick : MenuLessonStep
{
    /// <summary>The tag of the button.</summary>
    public string tutorialTag = "";

    /// <param name="step">The step's place in the lesson. The hand comes from another side in each, so that the player notices it anew.</param>
    internal override bool Begin(int step, Action onDone)
    {
        if (WindowSystem.Current?.FindDown<ButtonComponent>(button => button.tutorialTag == tutorialTag && button.isActiveInTree) is not { } button)
            return false;
        if (button == HomeScreen.current?.openHandle) onDone();
        else WindowSystem.Show<TutorialWaitForClickScreen>(screen => screen.OnParametersPass(button, step, isInvitation: true, onDone, sign));
        return true;
    }
}

/// <summary>Lets the player look around for some seconds. Its sign counts them.</summary>
public sealed class Wait : MenuLessonStep
{
    public float seconds;

    internal override bool Begin(int step, Action onDone)
        => WindowSystem.Show<TutorialMetaScreen>(screen => screen.OnParametersPass(sign, seconds, onDone)) != null;
}

/// <summary>A neighbour says something to the player, who finds it among their conversations. The lesson goes on at once.</summary>
public sealed class SendBotMessage : MenuLessonStep
{
    public BotFriendInfo? neighbour;

    /// <summary>The words. Nothing in them leads anywhere.</summary>
    public LocalizationKey text;

    internal override bool Begin(int step, Action onDone)
    {
        if (neighbour == null) return false;
        ChatManager.instance.SendBotMessage(neighbour, text);
        onDone();
        return true;
    }
}
