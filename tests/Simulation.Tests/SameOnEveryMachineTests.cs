using System.Reflection.Metadata;
using System.Reflection.PortableExecutable;
using System.Text.RegularExpressions;

namespace Simulation.Tests;

/// <summary>
/// Every machine must come to the same match, bit for bit. The compiler stops the usual mistakes (BannedSymbols.txt), but it
/// misses a dictionary that is written as [] and knows only some of the mathematics. This looks at all that the finished
/// assemblies refer to.
/// </summary>
public class SameOnEveryMachineTests
{
    /// <summary>
    /// Mathematics that the processor or the C runtime decides, which is all but these exceptions. Use KX.Arithmetic and the KX vectors.
    /// </summary>
    private const string Inexact = @"^System\.(MathF?|Single|Double)\.(?!(Abs|Ceiling|Clamp|CopySign|Equals|Floor|Max|Min|Parse|Round"
        + @"|Sqrt|Truncate|Is\w+)$)|^System\.(Numerics\.(Vector|Quaternion|Matrix|Plane)|Runtime\.Intrinsics)";

    /// <summary>
    /// What has an order that depends on what happened before, which a rollback changes. Use lists, OrderedDictionary, OrderBy (which keeps equals
    /// in their order) and the match's random module.
    /// </summary>
    private const string Unordered = @"\.(Dictionary`2|HashSet`1|Sort|Shuffle)$";

    [Theory]
    [InlineData(typeof(KX.Arithmetic), Inexact)]
    [InlineData(typeof(VL2.Geometry), Inexact)]
    [InlineData(typeof(VL2.Geometry), Unordered)]
    public void NothingIsUsedThatMayDiffer(Type part, string banned)
    {
        var used = ReferencesOf(part.Assembly.Location);
        Assert.Contains("System.MathF.Sqrt", used);
        var found = used.FindAll(name => Regex.IsMatch(name, banned));
        Assert.Empty(found);
    }

    /// <summary>The full names of all types and members from elsewhere; members of generic types come without their type.</summary>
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
