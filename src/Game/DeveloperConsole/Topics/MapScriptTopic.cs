namespace VL2.DeveloperConsole.Topics;

/// <summary>The script of the current map.</summary>
[Topic("script")]
internal sealed class MapScriptTopic
{
    [Command("Lists its timers and values, and what has happened in it")]
    public string List() => CurrentMatch.current?.battle.triggers.Describe().ToArray() is { Length: > 0 } lines ? string.Join('\n', lines)
        : throw new FormatException("No script is at work");
}
