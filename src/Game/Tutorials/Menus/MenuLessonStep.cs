using KX.Content;

namespace VL2.Tutorials;

/// <summary>Something that a lesson in the menus does before it goes on.</summary>
public abstract class MenuLessonStep
{
    /// <summary>What it says meanwhile. None if the player understands it without words.</summary>
    public MenuSign? sign;

    /// <param name="step">Its place in the lesson, from 0 on.</param>
    /// <param name="onDone">Leads on to the next one.</param>
    /// <returns>False if there is nothing here that it could be about. Then the lesson ends.</returns>
    internal abstract bool Begin(int step, Action onDone);
}

/// <summary>A few words of a lesson in the menus.</summary>
public sealed class MenuSign
{
    public LocalizationKey text;

    /// <summary>A bar shows how many victories of so many are still to go, until the player has them all. 0 for none.</summary>
    public int victories;
}
