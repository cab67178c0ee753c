namespace VL2.DeveloperConsole;

/// <summary>The first word of all commands that the methods of this class are. Each class is made once, for the console.</summary>
[AttributeUsage(AttributeTargets.Class)]
internal sealed class TopicAttribute(string name, string? shortName = null) : Attribute
{
    public string name { get; } = name;
    public string? shortName { get; } = shortName;

    public bool IsCalled(string word) => word == name || word == shortName;
}

/// <summary>
/// Makes a method a command: its name is the second word, its parameters are the others. A text that it returns is shown.
/// </summary>
[AttributeUsage(AttributeTargets.Method)]
internal sealed class CommandAttribute(string help) : Attribute
{
    public string help { get; } = help;

    /// <summary>The caption of the command's button, if it has one.</summary>
    public string? button { get; init; }

    /// <summary>The property of the class that says whether the button is there now; null for one that always is.</summary>
    public string? buttonWhile { get; init; }
}
