namespace Server.Store;

/// <summary>Somebody else has saved the person since they were read, so nothing of the change has happened.</summary>
public sealed class OutdatedException(long person) : Exception($"Person {person} was saved by others meanwhile");
