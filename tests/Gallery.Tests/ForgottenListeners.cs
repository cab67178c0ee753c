using System.Reflection;
using KX;
using KX.Engine;
using Stage.Windows;
using VL2.Gallery;
using VL2.Managers;

namespace Gallery.Tests;

/// <summary>Finds windows and parts of them that still listen to something when they are gone. They would never leave the memory.</summary>
internal static class ForgottenListeners
{
    private const BindingFlags All = BindingFlags.Static | BindingFlags.Instance | BindingFlags.Public | BindingFlags.NonPublic;

    private static readonly Type[] types = [.. typeof(WindowSystem).Assembly.GetTypes().Concat(typeof(Scene).Assembly.GetTypes())
        .Where(type => !type.ContainsGenericParameters)];

    private static readonly FieldInfo[] events = [.. types.SelectMany(type => type.GetFields(All))
        .Where(field => typeof(Delegate).IsAssignableFrom(field.FieldType))];

    /// <summary>Where there is one of each: their events live as long as the game.</summary>
    private static readonly FieldInfo[] managers = [.. types.Where(typeof(IManager).IsAssignableFrom)
        .Select(type => type.BaseType?.GetField("_instance", All | BindingFlags.FlattenHierarchy)).OfType<FieldInfo>()];

    public static IEnumerable<string> Find()
        => from place in events.Where(field => field.IsStatic).Select(field => (field, holder: (object?)null)).Concat(FindOfManagers())
           from listener in (place.field.GetValue(place.holder) as Delegate)?.GetInvocationList() ?? []
           where IsGone(listener.Target)
           select $"{listener.Method.DeclaringType}.{listener.Method.Name} still listens to {place.field.DeclaringType!.Name}.{place.field.Name}";

    /// <summary>Those of the profile and of the lines to servers, and what goes on only while a part is shown.</summary>
    public static IEnumerable<string> FindInTable()
        => CallbackTable.Analyze().Keys.Where(place => place.Contains("Stage.Windows.") && !place.Contains("BaseManager`1.Create")); // those stay

    private static IEnumerable<(FieldInfo field, object? holder)> FindOfManagers()
        => from instance in managers.Select(field => field.GetValue(null)).OfType<object>()
           from field in events
           where !field.IsStatic && field.DeclaringType!.IsInstanceOfType(instance)
           select (field, (object?)instance);

    /// <summary>Lambdas keep in an object of their own what they use.</summary>
    private static bool IsGone(object? target) => target is EngineObject { IsDestroyed: true }
        || (target?.GetType().Name.Contains("DisplayClass") == true
            && target.GetType().GetFields(All).Any(field => field.GetValue(target) is WindowObject { IsDestroyed: true }));
}
