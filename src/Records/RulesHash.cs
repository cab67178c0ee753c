using System.Reflection;
using System.Security.Cryptography;
using System.Text;
using KX.Content;
using KX.Content.Data;
using KX.Engine;

namespace VL2.Database;

/// <summary>
/// A hash of the code and records that affect matches. On two machines with the same hash, the same commands lead to the same match.
/// </summary>
public static class RulesHash
{
    /// <summary>The hash for the original game, without changes by a server.</summary>
    private static readonly Lazy<string> usual = new(Compute);

    /// <summary>The hash for the rules that the game uses now. The first call takes a moment.</summary>
    public static string Current => Of(ServerContent.current);

    /// <param name="server">A server's changes to the game; null for none.</param>
    public static string Of(ServerContent? server) => server?.rulesHash is { } own ? $"{usual.Value}-{own[..16]}" : usual.Value;

    /// <summary>Whether two hashes are equal apart from the changes by servers.</summary>
    public static bool AreOfOneGame(string mark, string other) => mark.Split('-')[0] == other.Split('-')[0];

    /// <summary>The hashes of all source files that affect matches.</summary>
    private static string[] sources
        => typeof(RulesHash).Assembly.GetCustomAttributes<AssemblyMetadataAttribute>().Single(part => part.Key == "Sources").Value!.Split(' ');

    private static string Compute()
    {
        using var hash = IncrementalHash.CreateHash(HashAlgorithmName.SHA256);
        foreach (var source in sources.Order(StringComparer.Ordinal)) // each system lists files in its own order
            hash.AppendData(Convert.FromHexString(source));
        var folder = ContentFolder.Of("data");
        var files = new RecordFiles(folder, []);
        foreach (var name in files.names.Where(name => IsReadByMatches(files.GetComplete(name)["class"]?.text)))
            hash.AppendData(Encoding.UTF8.GetBytes(DataFormatter.WriteLine(files.GetComplete(name)))); // without comments, which don't count
        var overrides = DataFile.Parse(File.ReadAllBytes(NumberOverridesFile.file), NumberOverridesFile.file);
        hash.AppendData(Encoding.UTF8.GetBytes(DataFormatter.WriteLine(overrides)));
        return Convert.ToHexString(hash.GetHashAndReset().AsSpan(0, 8));
    }

    private static bool IsReadByMatches(string? kind) => kind != null && RecordClasses.ofMatches.Find(kind).Any();
}
