namespace Server.Tests;

/// <summary>A temporary folder that is deleted after the test.</summary>
internal sealed class TestFolder : IDisposable
{
    public readonly string path = Directory.CreateTempSubdirectory("velmora-server-").FullName;

    public string this[string file] => Path.Combine(path, file);

    public void Dispose() => Directory.Delete(path, recursive: true);
}
