using KX.Engine;

namespace Server.Store;

/// <summary>A file without which nobody loses anything that they own. When it is damaged, it is begun anew.</summary>
/// <param name="open">Told whether there is no such file yet.</param>
internal sealed class RenewedFile<TFile>(string file, Func<bool, TFile> open) : IDisposable where TFile : SqliteFile
{
    private readonly Lock access = new();
    private TFile? opened;

    public T Use<T>(Func<TFile, T> use)
    {
        lock (access)
            try
            {
                return use(opened ??= open(!File.Exists(file)));
            }
            catch (Exception error) when (SqliteFile.IsDamage(error))
            {
                Log.Error($"{Path.GetFileName(file)} is damaged", error);
                opened?.Dispose();
                SqliteFile.Delete(file);
                return use(opened = open(true));
            }
    }

    public void Do(Action<TFile> use) => Use(file =>
    {
        use(file);
        return 0;
    });

    public void Dispose()
    {
        lock (access) opened?.Dispose();
    }
}
