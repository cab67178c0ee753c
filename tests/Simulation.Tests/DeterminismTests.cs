using System.Reflection.Metadata;
using System.Reflection.PortableExecutable;
using System.Text.RegularExpressions;

namespace Simulation.Tests;

/// <summary>
/// Every machine must calculate the same match, bit for bit. The compiler rejects the usual mistakes (BannedSymbols.txt), but it misses dictionaries
/// that are created with [], and knows only some mathematical functions. This test checks all references in the compiled assemblies.
/// </summary>
public class DeterminismTests
{
    /// <summary>
    /// Functions whose result depends on the processor or the C runtime, which are all except these. Use KX.Arithmetic and the KX vectors instead.
    /// </summary>
    private const string Inexact = @"^System\.(MathF?|Single|Double)\.(?!(Abs|Ceiling|Clamp|CopySign|Equals|Floor|Max|Min|Parse|Round"
        + @"|Sqrt|Truncate|Is\w+)$)|^System\.(Numerics\.(Vector|Quaternion|Matrix|Plane)|Runtime\.Intrinsics)";

    /// <summary>
    /// Types and methods whose order depends on earlier operations, which a rollback changes. Use lists, OrderedDictionary, OrderBy (which is stable)
    /// and the match's random module instead.
    /// </summary>
    private const string Unordered = @"\.(Dictionary`2|HashSet`1|Sort|Shuffle)$";

    [Theory]
    [InlineData(typeof(KX.Arithmetic), Inexact)]
    [InlineData(typeof(VL2.Geometry), Inexact)]
    [InlineData(typeof(VL2.Geometry), Unordered)]
    public void AssembliesUseNoNondeterministicFunctions(Type part, string banned)
    {
        var used = ReferencesOf(part.Assembly.Location);
        Assert.Contains("System.MathF.Sqrt", used);
        var found = used.FindAll(name => Regex.IsMatch(name, banned));
        Assert.Empty(found);
    }

    /// <summary>The full names of all referenced types and members from other assemblies. For members of generic types the type is missing.</summary>
    private static List<string> ReferencesOf(string assembly)
    {
        using var file = new PEReader(File.OpenRead(assembly));
        var data = file.GetMetadataReader();
        var members = data.MemberReferences.Select(data.GetMemberReference);
        return
        [
            .. data.TypeReferences.Select(NameOf),
            .. members.Select(member => $"{OwnerOf(member)}.{data.GetString(member.Name)}"),
        ];

        string NameOf(TypeReferenceHandle handle)
        {
            var type = data.GetTypeReference(handle);
            return $"{data.GetString(type.Namespace)}.{data.GetString(type.Name)}";
        }

        string OwnerOf(MemberReference member)
            => member.Parent.Kind == HandleKind.TypeReference ? NameOf((TypeReferenceHandle)member.Parent) : "";
    }
}
