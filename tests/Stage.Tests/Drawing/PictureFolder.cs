using Stage.Drawing;

namespace Stage.Tests.Drawing;

/// <summary>Pictures made for one test, in a folder that is deleted afterwards.</summary>
internal sealed class PictureFolder : IDisposable
{
    /// <summary>Browsers give such names to downloaded folders. Code that treats the path as a URL would find nothing there.</summary>
    private readonly string folder = Directory.CreateTempSubdirectory("картинки%20").FullName;

    public PictureFolder() => pictures = new(folder);

    public Pictures pictures { get; }

    /// <summary>Writes the file if it doesn't exist yet.</summary>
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
