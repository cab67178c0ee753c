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

    /// <summary>Those who have stood among the first of a season, also much later. Who has left keeps a place there, without a name.</summary>
    public List<(long person, int rating)> ReadBest(int season, int most) => entries.Use(file => file.ReadBest(season, most));

    public void WriteBest(int season, long person, int rating) => Try(person, file => file.WriteBest(season, person, rating));

    /// <param name="text">Null for who stands on no board.</param>
    public void Write(long person, byte[]? text) => Try(person, file =>
    {
        if (text != null) file.Write(person, text);
        else file.Remove(person);
    });

    /// <summary>People are older again than they were: the next start makes all anew.</summary>
    public void Forget() => entries.Do(file => file.SetComplete(false));

    public void Dispose() => entries.Dispose();

    /// <summary>A full disk keeps nobody from anything else.</summary>
    private void Try(long person, Action<BoardFile> write)
    {
        try
        {
            entries.Do(write);
        }
        catch (Exception error)
        {
            Log.Error($"The place of {person} can't be kept", error);
        }
    }
}
