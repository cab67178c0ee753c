namespace KX.Tests.Preferences;

/// <summary>
/// A disk in memory. It can crash after a certain number of bytes and operations. Then it keeps what it has, and does nothing more.
/// </summary>
internal sealed class MemoryFiles : IFileSystem
{
    private const int CostOfOperation = 20; // so that crashes between operations are as likely as during them

    private readonly Dictionary<string, byte[]> files = [];

    public int budget { get; set; } = int.MaxValue;

    /// <summary>Whether the next write fails, while everything else works.</summary>
    public bool failsOnce { get; set; }

    /// <summary>A file that belongs to another user; null if there is none.</summary>
    public string? locked { get; set; }

    public bool hasCrashed => budget <= 0;

    public bool Exists(string path) => files.ContainsKey(path);

    public byte[] Read(string path) => path == locked ? throw new UnauthorizedAccessException(path) : files[path];

    public void Write(string path, byte[] content)
    {
        Spend();
        var written = int.Min(budget, content.Length);
        files[path] = content[..written];
        budget -= content.Length;
        if (hasCrashed) throw new IOException("The machine is off");
        if (!failsOnce) return;
        failsOnce = false;
        throw new IOException("The disk is full");
    }

    public void Move(string from, string to)
    {
        Spend();
        files[to] = files[from];
        files.Remove(from);
    }

    public void Delete(string path)
    {
        Spend();
        files.Remove(path);
    }

    public IEnumerable<string> List(string folder) => files.Keys.Where(path => path.StartsWith(folder + "/")).ToArray();

    private void Spend()
    {
        if (!hasCrashed) budget -= CostOfOperation;
        if (hasCrashed) throw new IOException("The machine is off");
    }
}
