namespace VL2.DeveloperConsole;

/// <summary>Sets the first word of all commands in a class. The console creates one instance of the class.</summary>
[AttributeUsage(AttributeTargets.Class)]
internal sealed class TopicAttribute(string name, string? shortName = null) : Attribute
{
    public string name { get; } = name;
    public string? shortName { get; } = shortName;

    public bool IsCalled(string word) => word == name || word == shortName;
}

/// <summary>
/// Makes a method available as a command, which consists of the topic, the method's name and the arguments. The returned text is printed.
/// </summary>
[AttributeUsage(AttributeTargets.Method)]
internal sealed class CommandAttribute(string help) : Attribute
{
    public string help { get; } = help;

    /// <summary>The text of the command's button; null if it has none.</summary>
    public string? button { get; init; }

    /// <summary>The property of the class that determines whether the button is visible; null if it always is.</summary>
    public string? buttonWhile { get; init; }
}
