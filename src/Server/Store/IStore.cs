namespace Server.Store;

/// <summary>Keeps what the server remembers. Reading never waits for a change; a change has happened when its task ends.</summary>
public interface IStore : IDisposable
{
    byte[]? Read(long person);

    /// <summary>What a changing call has been answered, if it wasn't long ago.</summary>
    string? ReadAnswer(long person, string press);

    /// <summary>The person with this key.</summary>
    long? Find(string key);

    Task Write(Change change);
}
