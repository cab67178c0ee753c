using System.Reflection;
using System.Runtime.CompilerServices;
using KX.Engine;
using Stage.Testing;
using Stage.Windows;
using VL2.Gallery;

namespace Gallery.Tests;

/// <summary>
/// Finds what remains of a game after it was killed: listeners and static values. The next test would begin with them, and its result would depend on
/// the tests before it.
/// </summary>
internal sealed class LeakDetector
{
    /// <summary>Caches, which only save repeated work, and are created anew for other players, records or texts.</summary>
    private static readonly string[] caches =
    [
        "Typesetter.fontFace", "KeyBindings.made", "HeroSortOrder.made", "PassiveSkillsManager.known", "PassiveSkillsManager.getOfHero",
        "DefaultPageBackground.told",
    ];

    private static readonly FieldInfo[] fields =
    [
        .. from room in new[] { typeof(EngineObject), typeof(WindowSystem), typeof(Scene) }
           from type in room.Assembly.GetTypes()
           where !type.ContainsGenericParameters && !type.Name.StartsWith('<') && type != typeof(Frame)
           where type.Namespace?.Contains("Scenes") != true // only shown by the gallery
           from field in type.GetFields(BindingFlags.Static | BindingFlags.Public | BindingFlags.NonPublic | BindingFlags.DeclaredOnly)
           where !field.IsLiteral && !field.IsInitOnly && !IsCounter(field) && !caches.Contains(NameOf(field))
           select field,
    ];

    private Dictionary<FieldInfo, string> before = Read();

    /// <summary>Kills the game, and names the values that have changed since the last call.</summary>
    public IEnumerable<string> Find()
    {
        GameReset.Forget();
        var (last, now) = (before, Read());
        before = now;
        foreach (var field in fields)
            if (now[field] != last[field]) yield return $"leaves {NameOf(field)}: {now[field]} instead of {last[field]}";
    }

    private static Dictionary<FieldInfo, string> Read()
    {
        _ = new Driver(); // each test creates one, too
        return fields.ToDictionary(field => field, field => Describe(field.GetValue(null)));
    }

    private static string Describe(object? value) => value switch
    {
        null => "nothing",
        Delegate listeners => string.Join(", ", listeners.GetInvocationList().Select(one => $"{one.Method.DeclaringType}.{one.Method.Name}")),
        (ValueType and not ITuple) or string => $"{value}",
        _ => "something",
    };

    /// <summary>Whether the value normally just increases, like a counter or the time of the last press.</summary>
    private static bool IsCounter(FieldInfo field)
        => !field.Name.StartsWith('<') && (field.FieldType == typeof(int) || field.FieldType == typeof(double));

    private static string NameOf(FieldInfo field) => $"{field.DeclaringType!.Name}.{field.Name}";
}
