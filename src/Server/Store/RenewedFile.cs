using KX.Engine;

namespace Server.Store;

/// <summary>A file without which nobody loses anything that they own. When it is damaged, it is begun anew.</summary>
internal sealed class RenewedFile<TFile> : IDisposable where TFile : SqliteFile
{
    private readonly Lock access = new();
    private readonly string file;
    private readonly Func<bool, TFile> open;
    private TFile? opened;

    /// <param name="open">Opens the file, and is told whether there is none yet.</param>
    /// <exception cref="NewerFormException">Nothing was changed.</exception>
    public RenewedFile(string file, Func<bool, TFile> open)
    {
        SqliteFile.CheckForm(file);
        (this.file, this.open) = (file, open);
    }

    public T Use<T>(Func<TFile, T> use)
    {
        lock (access)
            try
            {
                return use(opened ??= open(new FileInfo(file) is not { Exists: true, Length: > 0 })); // a full disk leaves an empty one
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
