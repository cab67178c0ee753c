using KX.Engine;

namespace Server.Tests.Economy;

/// <summary>A copy of the game's economy that a test can damage.</summary>
internal sealed class EconomyFolder : IDisposable
{
    public readonly string path = Directory.CreateTempSubdirectory("economy").FullName;

    public EconomyFolder()
    {
        var whole = ContentFolder.Of("economy");
        foreach (var file in Directory.GetFiles(whole, "*.json", SearchOption.AllDirectories))
        {
            var copy = Of(Path.GetRelativePath(whole, file));
            Directory.CreateDirectory(Path.GetDirectoryName(copy)!);
            File.Copy(file, copy);
        }
    }

    public string Of(string file) => Path.Combine(path, file);

    public void Replace(string file, string right, string wrong)
    {
        var text = File.ReadAllText(Of(file));
        Assert.Contains(right, text);
        File.WriteAllText(Of(file), text.Replace(right, wrong));
    }

    public void Dispose() => Directory.Delete(path, true);
}
