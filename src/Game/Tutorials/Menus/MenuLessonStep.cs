using KX.Content;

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

    /// <summary>The number of victories whose way a bar shows, until the player has them all; 0 for none.</summary>
    public int victories;
}
