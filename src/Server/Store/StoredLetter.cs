namespace Server.Store;

/// <summary>A letter that waits for its receiver.</summary>
/// <param name="number">Grows with each letter of the sender. It is about the time in microseconds, so those of different people compare,
/// too.</param>
/// <param name="kind">The name of its class.</param>
public sealed record StoredLetter(long receiver, long sender, long number, string kind, string text);
