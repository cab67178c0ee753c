namespace KX.Engine;

/// <summary>Something was saved in a form that this version doesn't know yet. It would lose a part of it, so it leaves it alone.</summary>
public sealed class NewerFormException(string what)
    : IOException($"A newer version of Velmora has saved {what}. This one would lose a part of it, and has changed nothing.");
