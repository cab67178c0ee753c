using System.Reflection;
using Stage.Texts;
using Stage.Windows;

namespace VL2.Content;

/// <summary>
/// Finds code that gives a component a translated text instead of a key or a function. Such a text stays in the old language when the player changes
/// the language.
/// </summary>
public static class LanguageChangeCheck
{
    private const BindingFlags Own
        = BindingFlags.DeclaredOnly | BindingFlags.Instance | BindingFlags.Static | BindingFlags.Public | BindingFlags.NonPublic;

    private static readonly string[] setters = ["SetText", "SetValue"];

    /// <param name="program">The code that is searched.</param>
    public static IEnumerable<string> Find(Assembly program)
    {
        MethodBase[] methods = [.. new[] { typeof(WindowObject).Assembly, program }.SelectMany(room => room.GetTypes())
            .SelectMany(type => type.GetMethods(Own).Concat<MethodBase>(type.GetConstructors(Own)))];
        var writers = FindWriters(methods);
        return from method in methods
               where method.DeclaringType!.Assembly == program
               from words in FindSetOnce(method, writers)
               select $"{method.DeclaringType}.{method.Name} sets words of {words.DeclaringType!.Name}.{words.Name}, which stay in the old language:"
                   + " give the text a key or a function instead";
    }

    /// <summary>The methods whose result may depend on the player's language.</summary>
    private static HashSet<MemberInfo> FindWriters(MethodBase[] methods)
    {
        HashSet<MemberInfo> writers = [.. typeof(Localization).GetMethods()
            .Where(method => method.Name is nameof(Localization.Get) or nameof(Localization.Write) or $"get_{nameof(Localization.numbers)}")];
        var waiting = methods.OfType<MethodInfo>().Where(method => method.ReturnType == typeof(string))
            .Select(method => (method, used: MethodBodyReader.FindMembers(method).Select(found => found.member).ToArray())).ToList();
        while (waiting.RemoveAll(entry => entry.used.Any(writers.Contains) && writers.Add(entry.method)) > 0) { } // callers of writers are writers
        return writers;
    }

    /// <summary>
    /// Finds the methods whose translated text is set by the same statement that calls them. A call without a return value counts as the end of a
    /// statement.
    /// </summary>
    private static IEnumerable<MemberInfo> FindSetOnce(MethodBase method, HashSet<MemberInfo> writers)
    {
        MemberInfo? words = null;
        foreach (var (_, member) in MethodBodyReader.FindMembers(method))
        {
            if (writers.Contains(member)) words = member;
            if (member is not MethodInfo call || call.ReturnType != typeof(void)) continue;
            if (words != null && setters.Contains(call.Name) && call.GetParameters()[0].ParameterType != typeof(Func<string>)) yield return words;
            words = null;
        }
    }
}
