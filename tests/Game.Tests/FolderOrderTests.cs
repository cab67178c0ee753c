using System.Reflection;
using System.Text.RegularExpressions;
using KX.Engine;
using VL2.Content;

namespace Game.Tests;

/// <summary>
/// Subjects know each other in one direction: whoever changes one has to think only of those that build on it. The table of folders in
/// ARCHITECTURE.md is in that order.
/// </summary>
public class FolderOrderTests
{
    private const BindingFlags Own
        = BindingFlags.DeclaredOnly | BindingFlags.Instance | BindingFlags.Static | BindingFlags.Public | BindingFlags.NonPublic;

    private const string Advice = "These use what comes later in the table of folders (ARCHITECTURE.md). Move it to the first of those that need it, "
        + "or let the user offer a base or an event to what comes later, as ResourceFinder and HomeScreen do:";

    private readonly HashSet<Type> classes = [.. typeof(CodeReader).Assembly.GetTypes().Where(type => type.Namespace?.StartsWith("VL2.") == true)];

    [Fact]
    public void NobodyUsesWhatComesLater()
    {
        var folders = classes.Select(FolderOf).ToHashSet();
        var table = File.ReadLines(Path.Combine(ContentFolder.Path, "../ARCHITECTURE.md")).SkipWhile(line => !line.StartsWith("| Folder |"))
            .TakeWhile(line => line != "");
        var order = table.SelectMany(line => Regex.Matches(line.Split('|')[1], @"\w+")).Select(word => word.Value).Where(folders.Contains).ToList();
        Assert.Empty(folders.Except(order)); // each has its line there
        var faults = from user in classes
                     from used in FindUsed(user)
                     where order.IndexOf(FolderOf(used)) > order.IndexOf(FolderOf(user))
                     select $"{FolderOf(user)}: {Outermost(user).Name} uses {Outermost(used).Name} ({FolderOf(used)})";
        var found = faults.Distinct().Order().ToArray();
        Assert.True(found.Length == 0, $"{Advice}\n{string.Join('\n', found)}");
    }

    /// <summary>Scenes belong to the gallery, wherever they lie: they may show a part in the midst of those that build on it.</summary>
    private static string FolderOf(Type type) => type.Namespace!.Split('.') is [_, .., "Scenes"] ? "Gallery" : type.Namespace!.Split('.')[1];

    /// <summary>All that its compiled code names. Only constants leave no trace there.</summary>
    private IEnumerable<Type> FindUsed(Type type)
    {
        var methods = type.GetMethods(Own).Concat<MethodBase>(type.GetConstructors(Own)).ToArray();
        return type.GetInterfaces().Append(type.BaseType)
            .Concat(type.GetFields(Own).Select(field => field.FieldType))
            .Concat(type.GetCustomAttributesData().Select(attribute => attribute.AttributeType))
            .Concat(methods.SelectMany(GetSignature))
            .Concat(methods.SelectMany(CodeReader.FindMembers).SelectMany(found => GetTypes(found.member)))
            .SelectMany(Unfold).Distinct().Where(classes.Contains);
    }

    private static IEnumerable<Type?> GetSignature(MethodBase method)
        => method.GetParameters().Select(parameter => parameter.ParameterType).Append((method as MethodInfo)?.ReturnType);

    private static IEnumerable<Type?> GetTypes(MemberInfo member) => member switch
    {
        Type type => [type],
        MethodInfo { IsGenericMethod: true } method => [method.DeclaringType, .. method.GetGenericArguments()],
        _ => [member.DeclaringType],
    };

    /// <summary>Lists and the like bring what is in them.</summary>
    private static IEnumerable<Type> Unfold(Type? type) => type == null ? []
        : type.HasElementType ? Unfold(type.GetElementType())
        : type.IsConstructedGenericType ? [type.GetGenericTypeDefinition(), .. type.GetGenericArguments().SelectMany(Unfold)]
        : [type];

    /// <summary>Lambdas stand in classes of their own within the one that has them.</summary>
    private static Type Outermost(Type type) => type.DeclaringType is { } outer ? Outermost(outer) : type;
}
