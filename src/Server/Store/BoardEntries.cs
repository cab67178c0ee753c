using KX.Engine;

namespace Server.Store;

/// <summary>What boards tell of people. All of it follows from their documents, from which it can be made anew.</summary>
/// <param name="file">":memory:" for one that ends with the server.</param>
public sealed class BoardEntries(string file) : IDisposable
{
    private readonly RenewedFile<BoardFile> entries = new(file, isNew => new(file, isNew));

    /// <summary>By person. None if they have to be made anew.</summary>
    public Dictionary<long, byte[]>? ReadAll() => entries.Use(file => file.ReadAll());

    public void WriteAll(IReadOnlyDictionary<long, byte[]> all) => entries.Do(file => file.WriteAll(all));

    /// <summary>A full disk keeps nobody from anything else.</summary>
    /// <param name="text">Null for who stands on no board.</param>
    public void Write(long person, byte[]? text)
    {
        try
        {
            entries.Do(file =>
            {
                if (text != null) file.Write(person, text);
                else file.Remove(person);
            });
        }
        catch (Exception error)
        {
            Log.Error($"The place of {person} can't be kept", error);
        }
    }

    /// <summary>People are older again than they were: the next start makes all anew.</summary>
    public void Forget() => entries.Do(file => file.SetComplete(false));

    public void Dispose() => entries.Dispose();
}
