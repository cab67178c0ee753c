using KX;

namespace VL2.DeveloperConsole.Topics;

/// <summary>Scripts that have a button each: those in "console.xml", and those in the file that was loaded last.</summary>
[Topic("console")]
internal sealed class ScriptButtonsTopic
{
    private const string StoredKey = "Console.Cache.XML";

    private readonly CommandConsole console;

    public ScriptButtonsTopic(CommandConsole console)
    {
        this.console = console;
        console.Started += Refresh;
    }

    [Command("Load custom XML presets")]
    public string Load(string fileName)
    {
        var path = CommandScriptFile.GetPath(fileName);
        if (!File.Exists(path)) return $"File `{path}` not found.";
        var text = File.ReadAllText(path);
        CommandScriptFile.Parse(text); // throws if the text is invalid, so that it isn't saved
        PlayerPrefs.SetString(StoredKey, text);
        Refresh();
        return $"Presets: {console.presets.items.Count}. Their buttons are there when the console opens again.";
    }

    [Command("Clear custom XML presets")]
    public void Clear()
    {
        PlayerPrefs.SetString(StoredKey, "");
        Refresh();
    }

    private void Refresh()
    {
        var usual = CommandScriptFile.GetPath("console");
        var presets = File.Exists(usual) ? CommandScriptFile.Read(usual) : new();
        if (PlayerPrefs.GetString(StoredKey, "") is { Length: > 0 } stored) presets.Merge(CommandScriptFile.Parse(stored));
        console.presets = presets;
    }
}
