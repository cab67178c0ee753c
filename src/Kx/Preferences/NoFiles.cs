namespace KX;

/// <summary>Stores nothing, for a game that may keep its preferences only in memory.</summary>
internal sealed class NoFiles : IFileLayer
{
    public bool Exists(string path) => false;

    public byte[] Read(string path) => [];

    public void Write(string path, byte[] content) { }

    public void Move(string from, string to) { }

    public void Delete(string path) { }

    public IEnumerable<string> List(string folder) => [];
}
