namespace KX;

/// <summary>Nothing is there, and nothing stays: for a game that may only remember things until it ends.</summary>
internal sealed class NoFiles : IFileLayer
{
    public bool Exists(string path) => false;

    public byte[] Read(string path) => [];

    public void Write(string path, byte[] content) { }

    public void Move(string from, string to) { }

    public void Delete(string path) { }

    public IEnumerable<string> List(string folder) => [];
}
