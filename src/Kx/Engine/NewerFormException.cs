namespace KX.Engine;

/// <summary>The data was saved by a newer version. This one would lose part of it, and leaves it unchanged.</summary>
public sealed class NewerFormException(string what)
    : IOException($"A newer version of Velmora has saved {what}. This one would lose a part of it, and has changed nothing.");
