namespace KX.Engine;

/// <summary>
/// Thrown if the data was saved by a newer version of the program. This version would lose a part of the data, and leaves it unchanged.
/// </summary>
public sealed class NewerFormatException(string what)
    : IOException($"A newer version of Velmora has saved {what}. This one would lose a part of it, and has changed nothing.");
