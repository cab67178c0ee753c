using System.Reflection.Metadata;
using System.Reflection.Metadata.Ecma335;
using System.Reflection.PortableExecutable;

namespace VL2.Content;

/// <summary>
/// Finds texts whose keys appear neither in records nor in the compiled program. The beginning of a key up to the last "|" is sufficient, because the
/// rest may be added at runtime.
/// </summary>
public static class UnusedTextCheck
{
    public static IEnumerable<string> FindUnused(IEnumerable<string> keys, IEnumerable<string> usedByRecords)
    {
        var used = usedByRecords.Concat(new[] { "Game", "Stage", "Desktop" }.SelectMany(ReadLiterals)).ToHashSet();
        return keys.Where(key => !used.Contains(key) && !used.Contains(key[..(key.LastIndexOf('|') + 1)]));
    }

    /// <summary>All string literals in one of our assemblies; none if it doesn't exist.</summary>
    private static IEnumerable<string> ReadLiterals(string assembly)
    {
        var path = Path.Combine(AppContext.BaseDirectory, assembly + ".dll");
        if (!File.Exists(path)) yield break;
        using var file = new PEReader(File.OpenRead(path));
        var data = file.GetMetadataReader();
        for (var literal = MetadataTokens.UserStringHandle(1); !literal.IsNil; literal = data.GetNextHandle(literal))
            yield return data.GetUserString(literal);
    }
}
