namespace Server.Store;

/// <summary>Keeps the documents of all people. Reading never waits for a change; a change has happened when its task ends.</summary>
public interface IStore : IDisposable
{
    /// <summary>Something was damaged, so some people may be older again than they were.</summary>
    event Action? Mended;

    byte[]? Read(long person);

    /// <summary>The person with this key.</summary>
    long? Find(string key);

    Task Write(Change change);
}
