namespace Server.Store;

/// <summary>A server with a newer program has saved the person. This one would drop what it doesn't know of them, so nothing has happened.</summary>
public sealed class NewerProgramException(long person) : Exception($"Person {person} was saved by a newer program");
