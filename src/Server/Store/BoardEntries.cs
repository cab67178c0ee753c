using KX.Engine;

namespace Server.Store;

/// <param name="file">":memory:" for one that ends with the server.</param>
internal sealed class BoardEntries(string file) : IBoardEntries, IDisposable
{
    private readonly RenewedFile<BoardFile> entries = new(file, isNew => new(file, isNew));

    public Dictionary<long, byte[]>? ReadAll() => entries.Use(file => file.ReadAll());

    public void WriteAll(IReadOnlyDictionary<long, byte[]> all) => entries.Do(file => file.WriteAll(all));

    public List<(long person, int rating)> ReadBest(int season, int most) => entries.Use(file => file.ReadBest(season, most));

    public void WriteBest(int season, long person, int rating) => Try(person, file => file.WriteBest(season, person, rating));

    public void Write(long person, byte[]? text, int version) => Try(person, file =>
    {
        if (text != null) file.Write(person, text);
        else file.Remove(person);
    });

    /// <summary>People are older again than they were: the next start makes all anew.</summary>
    public void Forget() => entries.Do(file => file.SetComplete(false));

    public void Dispose() => entries.Dispose();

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
