using System.Reflection;
using VL2.Content;

namespace Game.Tests;

/// <summary>Finds all types that the compiled code of a class uses. Only constants leave no trace there.</summary>
internal static class ReferencedTypes
{
    public const BindingFlags Own
        = BindingFlags.DeclaredOnly | BindingFlags.Instance | BindingFlags.Static | BindingFlags.Public | BindingFlags.NonPublic;

    public static IEnumerable<MethodBase> FindMethods(Type type) => type.GetMethods(Own).Concat<MethodBase>(type.GetConstructors(Own));

    public static IEnumerable<Type> Find(Type type) => FindDeclared(type).Concat(FindMethods(type).SelectMany(Find));

    /// <summary>The types of a class's bases, fields and attributes, without those in its methods.</summary>
    public static IEnumerable<Type> FindDeclared(Type type) => type.GetInterfaces().Append(type.BaseType)
        .Concat(type.GetFields(Own).Select(field => field.FieldType))
        .Concat(type.GetCustomAttributesData().Select(attribute => attribute.AttributeType)).SelectMany(Unfold);

    public static IEnumerable<Type> Find(MethodBase method)
        => method.GetParameters().Select(parameter => parameter.ParameterType).Append((method as MethodInfo)?.ReturnType)
            .Concat(MethodBodyReader.FindMembers(method).SelectMany(found => GetTypes(found.member))).SelectMany(Unfold);

    /// <summary>Lambdas are compiled into nested classes.</summary>
    public static Type Outermost(Type type) => type.DeclaringType is { } outer ? Outermost(outer) : type;

    private static IEnumerable<Type?> GetTypes(MemberInfo member) => member switch
    {
        Type type => [type],
        MethodInfo { IsGenericMethod: true } method => [method.DeclaringType, .. method.GetGenericArguments()],
        _ => [member.DeclaringType],
    };

    /// <summary>Lists and arrays also return the types of their items.</summary>
    private static IEnumerable<Type> Unfold(Type? type) => type == null ? []
        : type.HasElementType ? Unfold(type.GetElementType())
        : type.IsConstructedGenericType ? [type.GetGenericTypeDefinition(), .. type.GetGenericArguments().SelectMany(Unfold)]
        : [type];
}
