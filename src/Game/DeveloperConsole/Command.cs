using System.Globalization;
using System.Reflection;

namespace VL2.DeveloperConsole;

/// <summary>A method that can be called from the console with its name and arguments.</summary>
internal sealed class Command(object owner, MethodInfo method)
{
    private readonly CommandAttribute attribute = method.GetCustomAttribute<CommandAttribute>()!;
    private readonly ParameterInfo[] parameters = method.GetParameters();

    public TopicAttribute topic { get; } = owner.GetType().GetCustomAttribute<TopicAttribute>()!;

    public string name { get; } = method.Name.ToLowerInvariant();

    public string help => attribute.help;

    public string? button => attribute.button;

    public bool needsButton => attribute.buttonWhile is not { } name || owner.GetType().GetProperty(name)!.GetValue(owner) is true;

    public int parameterCount => parameters.Length;

    /// <summary>The syntax of the command.</summary>
    public string form => string.Join(' ', [topic.name, name, .. parameters.Select(parameter => $"<{parameter.Name}>")]);

    /// <summary>The possible values of a parameter that is a boolean or an enum; none for other parameters.</summary>
    public IEnumerable<string> GetChoices(int parameter)
    {
        var type = parameters.ElementAtOrDefault(parameter)?.ParameterType;
        if (type == typeof(bool)) return ["true", "false"];
        return type?.IsEnum == true ? Enum.GetNames(type).Select(value => value.ToLowerInvariant()) : [];
    }

    /// <returns>The output of the command; null if there is none.</returns>
    /// <exception cref="FormatException">An argument is invalid, or the command can't be executed at the moment.</exception>
    public string? Run(string[] words)
        => method.Invoke(owner, BindingFlags.DoNotWrapExceptions, null, [.. words.Select(Read)], null) as string;

    private object Read(string word, int place)
    {
        var type = parameters[place].ParameterType;
        if (type == typeof(bool)) return word.ToLowerInvariant() is "true" or "1";
        return (type.IsEnum ? FindValue(type, word) : TryConvert(type, word))
            ?? throw new FormatException($"`{word}` can't be <{parameters[place].Name}> of {form}");
    }

    private static object? FindValue(Type choice, string word)
        => Enum.TryParse(choice, word, ignoreCase: true, out var value) && Enum.IsDefined(choice, value) ? value : null;

    private static object? TryConvert(Type type, string word)
    {
        try
        {
            return Convert.ChangeType(word, type, CultureInfo.InvariantCulture);
        }
        catch (Exception error) when (error is FormatException or OverflowException)
        {
            return null;
        }
    }
}
