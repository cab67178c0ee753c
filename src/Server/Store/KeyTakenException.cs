namespace Server.Store;

/// <summary>Somebody else has got a key in the same moment, so nothing of the change has happened.</summary>
public sealed class KeyTakenException(string key) : Exception($"Somebody else has the key {key}");
