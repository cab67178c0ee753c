namespace Server.People;

/// <summary>Somebody who has signed in.</summary>
/// <param name="restoredFrom">When the store was damaged: the time of the older document that they go on from. Said once.</param>
public sealed record Admission(long id, bool isNew = false, long restoredFrom = 0);
