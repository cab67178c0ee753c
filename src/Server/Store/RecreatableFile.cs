using KX.Engine;

namespace Server.Store;

/// <summary>A file that contains nothing that players own. If it is damaged, it is replaced by a new one.</summary>
internal sealed class RecreatableFile<TFile> : IDisposable where TFile : SqliteFile
{
    private readonly Lock mutex = new();
    private readonly string file;
    private readonly Func<bool, TFile> open;
    private TFile? opened;

    /// <param name="open">Opens the file. Its argument tells whether the file has to be created.</param>
    /// <exception cref="NewerFormatException">The file is from a newer program. Nothing was changed.</exception>
    public RecreatableFile(string file, Func<bool, TFile> open)
    {
        SqliteFile.CheckFormat(file);
        (this.file, this.open) = (file, open);
    }

    public T Use<T>(Func<TFile, T> use)
    {
        lock (mutex)
            try
            {
                return use(opened ??= open(new FileInfo(file) is not { Exists: true, Length: > 0 })); // a full disk leaves an empty file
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
        lock (mutex) opened?.Dispose();
    }
}
