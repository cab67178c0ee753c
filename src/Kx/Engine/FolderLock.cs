namespace KX.Engine;

/// <summary>Locks a folder for this process. The system releases the lock when the process ends, even after a crash.</summary>
public sealed class FolderLock : IDisposable
{
    private readonly FileStream file;

    private FolderLock(FileStream file) => this.file = file;

    /// <summary>Returns null if the folder is already locked.</summary>
    public static FolderLock? TryAcquire(string folder)
    {
        Directory.CreateDirectory(folder);
        try
        {
            return new(new(Path.Combine(folder, "claim"), FileMode.OpenOrCreate, FileAccess.ReadWrite, FileShare.None));
        }
        catch (IOException error) when (FileRetry.IsSharingViolation(error))
        {
            return null;
        }
    }

    public void Dispose() => file.Dispose();
}
