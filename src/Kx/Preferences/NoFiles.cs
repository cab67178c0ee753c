namespace KX;

/// <summary>Stores nothing. Used when the preferences were saved by a newer version of the game, and must not be changed.</summary>
internal sealed class NoFiles : IFileSystem
{
    public bool Exists(string path) => false;

    public byte[] Read(string path) => [];

    public void Write(string path, byte[] content) { }

    public void Move(string from, string to) { }

    public void Delete(string path) { }

    public IEnumerable<string> List(string folder) => [];
}
