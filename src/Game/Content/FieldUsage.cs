using System.Reflection;
using System.Reflection.Emit;
using KX.Content.Data;
using VL2.Database;

namespace VL2.Content;

/// <summary>
/// Finds out which fields of records are read by the compiled code of the game. The code of record rules doesn't count, because it only checks
/// values. A method of a record counts only if it is called.
/// </summary>
public sealed class FieldUsage
{
    private const BindingFlags Own
        = BindingFlags.DeclaredOnly | BindingFlags.Instance | BindingFlags.Static | BindingFlags.Public | BindingFlags.NonPublic;

    private readonly Assembly[] searched;
    private readonly HashSet<Type> records;
    private readonly HashSet<(Module, int)> used = [];

    /// <param name="records">The classes whose fields are checked.</param>
    /// <param name="others">Programs other than the game that read records.</param>
    public FieldUsage(IEnumerable<Type> records, params Assembly[] others)
    {
        this.records = [.. records.SelectMany(WithBases)];
        searched = [.. this.records.Select(record => record.Assembly),
            typeof(DataNode).Assembly, typeof(DataAsset).Assembly, typeof(MatchRecords).Assembly, typeof(FieldUsage).Assembly, .. others];
        var waiting = searched.Distinct().SelectMany(assembly => assembly.GetTypes())
            .Where(type => !IsOrIsWithin(type, typeof(RecordValidator).IsAssignableFrom)).SelectMany(GetMethods).ToList();
        while (waiting.RemoveAll(SearchIfCalled) > 0) { } // each round can find calls of methods that were left out before
    }

    /// <summary>Finds values in records that no program reads. The ids of records are never reported.</summary>
    /// <param name="values">All values in records, each with the field that it sets.</param>
    public static IEnumerable<DataError> FindUnread(IReadOnlyCollection<(FieldInfo field, DataNode value)> values, Assembly[] others)
    {
        var usage = new FieldUsage(values.Select(entry => entry.field.ReflectedType!).Distinct(), others);
        return values.Where(entry => !usage.IsRead(entry.field) && !RecordFiles.idFields.Contains(entry.field.Name)).Distinct()
            .Select(entry => new DataError(entry.value,
                $"The game doesn't read the \"{entry.field.Name}\" of any {entry.field.ReflectedType!.Name} yet: leave it out"));
    }

    public bool IsRead(FieldInfo field) => used.Contains(KeyOf(field));

    private static IEnumerable<Type> WithBases(Type type)
    {
        for (var kind = type; kind != null && kind != typeof(object); kind = kind.BaseType)
            yield return kind.IsGenericType ? kind.GetGenericTypeDefinition() : kind;
    }

    /// <summary>
    /// Whether a type or one of the types that contain it matches. Lambdas, for example, are compiled to a class within the type that contains them.
    /// </summary>
    private static bool IsOrIsWithin(Type type, Func<Type, bool> matches)
        => matches(type) || type.DeclaringType is { } outer && IsOrIsWithin(outer, matches);

    private static IEnumerable<MethodBase> GetMethods(Type type)
        => type.GetMethods(Own).Concat<MethodBase>(type.GetConstructors(Own));

    private bool SearchIfCalled(MethodBase method)
    {
        if (!IsCalled(method)) return false;
        foreach (var (code, member) in MethodBodyReader.FindMembers(method))
            if (code != OpCodes.Stfld) used.Add(KeyOf(member));
        return true;
    }

    private bool IsCalled(MethodBase method)
        => !IsOrIsWithin(method.DeclaringType!, records.Contains) || used.Contains(KeyOf(method))
            || method is MethodInfo { IsVirtual: true } own
                && GetSlots(own).Any(slot => !searched.Contains(slot.Module.Assembly) || used.Contains(KeyOf(slot)));

    /// <summary>The base and interface methods through which this method can be called.</summary>
    private static IEnumerable<MethodInfo> GetSlots(MethodInfo method)
    {
        yield return method.GetBaseDefinition();
        foreach (var kind in method.DeclaringType!.GetInterfaces())
        {
            var map = method.DeclaringType.GetInterfaceMap(kind);
            var index = Array.IndexOf(map.TargetMethods, method);
            if (index >= 0) yield return map.InterfaceMethods[index];
        }
    }

    /// <summary>Identifies a member. A member of a generic class has the same key for all type arguments.</summary>
    private static (Module, int) KeyOf(MemberInfo member) => (member.Module, member.MetadataToken);
}
