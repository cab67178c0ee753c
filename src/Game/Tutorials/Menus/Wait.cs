using Stage.Windows;

namespace VL2.Tutorials;

/// <summary>Lets the player look around for some seconds. Its sign counts them.</summary>
public sealed class Wait : MenuLessonStep
{
    public float seconds;

    internal override bool Begin(int step, Action onDone)
        => WindowSystem.Show<TutorialMetaScreen>(screen => screen.OnParametersPass(sign, seconds, onDone)) != null;
}
