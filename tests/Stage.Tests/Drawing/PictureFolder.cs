using Stage.Drawing;

namespace Stage.Tests.Drawing;

/// <summary>Pictures made for one test, in a folder that goes with it.</summary>
internal sealed class PictureFolder : IDisposable
{
    /// <summary>Its name is such as browsers give to what they download: whoever takes that for an address finds nothing.</summary>
    private readonly string folder = Directory.CreateTempSubdirectory("картинки%20").FullName;

    public PictureFolder() => pictures = new(folder);

    public Pictures pictures { get; }

    /// <summary>Writes the file when it is not there yet.</summary>
    public Picture Add(string name, string svg)
    {
        var file = Path.Combine(folder, name + ".svg");
        if (!File.Exists(file)) File.WriteAllText(file, svg);
        return pictures.Get(name);
    }

    public void Dispose()
    {
        pictures.Dispose();
        Directory.Delete(folder, true);
    }
}
