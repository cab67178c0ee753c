using System.Reflection;
using System.Security.Cryptography;
using KX.Content;
using KX.Engine;

namespace VL2.Database;

/// <summary>
/// Names the rules and records by which matches are played here. Commands lead to the same match only as long as this is the same.
/// </summary>
public static class RulesMark
{
    /// <summary>The mark of the game as it comes, without what owners of servers have changed.</summary>
    private static readonly Lazy<string> usual = new(Compute);

    /// <summary>The mark of the rules by which the game plays now. To compute it takes a moment.</summary>
    public static string Current => Of(ServerContent.inGame);

    /// <param name="server">What the owner of a server has changed; null for the game as it comes.</param>
    public static string Of(ServerContent? server) => server?.rulesMark is { } own ? $"{usual.Value}-{own[..16]}" : usual.Value;

    /// <summary>Whether two marks differ at most by what owners of servers have changed.</summary>
    public static bool AreOfOneGame(string mark, string other) => mark.Split('-')[0] == other.Split('-')[0];

    /// <summary>The hash of each file of the code by which matches are played.</summary>
    private static string[] sources
        => typeof(RulesMark).Assembly.GetCustomAttributes<AssemblyMetadataAttribute>().Single(part => part.Key == "Sources").Value!.Split(' ');

    private static string Compute()
    {
        using var hash = IncrementalHash.CreateHash(HashAlgorithmName.SHA256);
        foreach (var source in sources.Order(StringComparer.Ordinal)) // each system lists files in its own order
            hash.AppendData(Convert.FromHexString(source));
        var folder = ContentFolder.Of("data");
        var files = new RecordFiles(folder, []);
        foreach (var name in files.names.Where(name => IsReadByMatches(files.GetComplete(name)["class"]?.text)))
            hash.AppendData(File.ReadAllBytes(Path.Combine(folder, $"{name}.json")));
        hash.AppendData(File.ReadAllBytes(NumberTable.file));
        return Convert.ToHexString(hash.GetHashAndReset().AsSpan(0, 8));
    }

    private static bool IsReadByMatches(string? kind) => kind != null && RecordClasses.ofMatches.Find(kind).Any();
}
