using System.Reflection;
using VL2.Content;

namespace Game.Tests;

/// <summary>All that the compiled code of a class names. Only constants leave no trace there.</summary>
internal static class NamedTypes
{
    public const BindingFlags Own
        = BindingFlags.DeclaredOnly | BindingFlags.Instance | BindingFlags.Static | BindingFlags.Public | BindingFlags.NonPublic;

    public static IEnumerable<MethodBase> FindMethods(Type type) => type.GetMethods(Own).Concat<MethodBase>(type.GetConstructors(Own));

    public static IEnumerable<Type> Find(Type type) => FindDeclared(type).Concat(FindMethods(type).SelectMany(Find));

    /// <summary>What a class builds on and keeps, whatever its methods do.</summary>
    public static IEnumerable<Type> FindDeclared(Type type) => type.GetInterfaces().Append(type.BaseType)
        .Concat(type.GetFields(Own).Select(field => field.FieldType))
        .Concat(type.GetCustomAttributesData().Select(attribute => attribute.AttributeType)).SelectMany(Unfold);

    public static IEnumerable<Type> Find(MethodBase method)
        => method.GetParameters().Select(parameter => parameter.ParameterType).Append((method as MethodInfo)?.ReturnType)
            .Concat(CodeReader.FindMembers(method).SelectMany(found => GetTypes(found.member))).SelectMany(Unfold);

    /// <summary>Lambdas stand in classes of their own within the one that has them.</summary>
    public static Type Outermost(Type type) => type.DeclaringType is { } outer ? Outermost(outer) : type;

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
}
