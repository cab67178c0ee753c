namespace Server.People;

/// <summary>Somebody who has signed in.</summary>
public sealed record Admission(long id, bool isNew = false);
