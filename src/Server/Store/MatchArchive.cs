using KX.Engine;

namespace Server.Store;

/// <summary>
/// The last matches of all people. They have a file of their own, since it can grow large, and nobody loses anything that they own when it
/// is damaged: then it is begun anew.
/// </summary>
internal sealed class MatchArchive(string file, long mostBytes) : IDisposable
{
    private readonly Lock access = new();
    private MatchFile? open;

    public Task Add(RecordedMatch match) => Task.Run(() => Do(matches => matches.Add(match, mostBytes)));

    public Task Forget(long person) => Task.Run(() => Do(matches => matches.Forget(person)));

    public RecordedMatch? Find(long id) => Use(matches => matches.Find(id));

    public RecordedMatch[] FindOf(long person) => Use(matches => matches.FindOf(person));

    public void Dispose()
    {
        lock (access) open?.Dispose();
    }

    private void Do(Action<MatchFile> use) => Use(matches =>
    {
        use(matches);
        return 0;
    });

    private T Use<T>(Func<MatchFile, T> use)
    {
        lock (access)
            try
            {
                return use(open ??= new(file, isNew: !File.Exists(file)));
            }
            catch (Exception error) when (SqliteFile.IsDamage(error))
            {
                Log.Error("The file of matches is damaged", error);
                open?.Dispose();
                SqliteFile.Delete(file);
                return use(open = new(file, isNew: true));
            }
    }
}
