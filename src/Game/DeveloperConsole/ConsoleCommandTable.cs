using System.Reflection;

namespace VL2.DeveloperConsole;

/// <summary>All commands of the console.</summary>
internal sealed class ConsoleCommandTable
{
    private const string Help = "help";

    private readonly Command[] all;

    /// <param name="console">The console, which is passed to the command classes that need it.</param>
    public ConsoleCommandTable(CommandConsole console) => all =
    [
        .. from type in typeof(ConsoleCommandTable).Assembly.GetTypes()
           where type.IsDefined(typeof(TopicAttribute))
           let owner = type.GetConstructor([typeof(CommandConsole)])?.Invoke([console]) ?? Activator.CreateInstance(type)!
           from method in type.GetMethods()
           where method.IsDefined(typeof(CommandAttribute))
           select new Command(owner, method) into command
           orderby command.topic.name, command.name, command.parameterCount
           select command,
    ];

    /// <summary>The commands with a button.</summary>
    public IEnumerable<Command> buttons => all.Where(command => command.button != null);

    /// <exception cref="FormatException">The command doesn't exist, its arguments are invalid, or it can't run now.</exception>
    public string? Run(string[] words)
    {
        var (topic, name) = (words[0].ToLowerInvariant(), words.ElementAtOrDefault(1)?.ToLowerInvariant() ?? Help);
        if (topic == Help) return string.Join('\n', all.Select(command => command.topic).Distinct().Select(Describe));
        var ofTopic = Array.FindAll(all, command => command.topic.IsCalled(topic));
        if (ofTopic.Length == 0) throw new FormatException($"Module `{words[0]}` not found");
        if (name == Help) return string.Join('\n', ofTopic.Select(command => $"{command.form}\t{command.help}"));
        var named = Array.FindAll(ofTopic, command => command.name == name);
        if (named.Length == 0) throw new FormatException($"Module `{words[0]}` has no method `{words[1]}`.");
        var given = words[2..];
        if (Array.Find(named, command => command.parameterCount == given.Length) is { } found) return found.Run(given);
        throw new FormatException($"Module `{words[0]}` has no method `{words[1]}` with parameters length = {given.Length} "
            + $"(Required length {named[^1].parameterCount})\n{named[^1].form}");
    }

    /// <summary>The possible completions of the last word.</summary>
    public IReadOnlyList<string> Complete(string[] words)
    {
        var last = words[^1].ToLowerInvariant();
        var before = words[..^1].Select(word => word.ToLowerInvariant()).ToArray();
        var possible = before switch
        {
            [] => all.Select(command => command.topic.name).Append(Help),
            [var topic] => Find(topic).Select(command => command.name).Append(Help),
            [var topic, var name, ..] => Find(topic).Where(command => command.name == name)
                .SelectMany(command => command.GetChoices(before.Length - 2)),
        };
        return [.. possible.Where(word => word.StartsWith(last, StringComparison.Ordinal)).Distinct().Order(StringComparer.Ordinal)];

        IEnumerable<Command> Find(string topic) => all.Where(command => command.topic.IsCalled(topic));
    }

    private static string Describe(TopicAttribute topic) => topic.shortName == null ? topic.name : $"{topic.name} ({topic.shortName})";
}
