namespace Server.Store;

/// <summary>The last matches of all people. They have a file of their own, since it can grow large.</summary>
internal sealed class MatchArchive(string file, long mostBytes) : IDisposable
{
    private readonly RenewedFile<MatchFile> matches = new(file, isNew => new(file, isNew));

    public Task Add(RecordedMatch match) => Task.Run(() => matches.Do(file => file.Add(match, mostBytes)));

    public Task Forget(long person) => Task.Run(() => matches.Do(file => file.Forget(person)));

    public RecordedMatch? Find(long id) => matches.Use(file => file.Find(id));

    public RecordedMatch[] FindOf(long person) => matches.Use(file => file.FindOf(person));

    public RecordedMatch[] FindBest(long since) => matches.Use(file => file.FindBest(since));

    public void Dispose() => matches.Dispose();
}
