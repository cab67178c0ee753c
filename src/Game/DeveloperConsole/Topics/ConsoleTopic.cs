using KX;

namespace VL2.DeveloperConsole.Topics;

/// <summary>Loads lists of commands that have a button each, until others take their place.</summary>
[Topic("console")]
internal sealed class ConsoleTopic
{
    private const string StoredKey = "Console.Cache.XML";

    private readonly CommandLine console;

    public ConsoleTopic(CommandLine console)
    {
        this.console = console;
        console.Started += () =>
        {
            var usual = BindFile.GetPath("console");
            if (PlayerPrefs.GetString(StoredKey, "") is { Length: > 0 } stored) console.presets = BindFile.Parse(stored);
            else if (File.Exists(usual)) console.presets = BindFile.Read(usual);
        };
    }

    [Command("Load custom XML presets")]
    public string Load(string fileName)
    {
        var path = BindFile.GetPath(fileName);
        if (!File.Exists(path)) return $"File `{path}` not found.";
        var text = File.ReadAllText(path);
        console.presets = BindFile.Parse(text);
        PlayerPrefs.SetString(StoredKey, text);
        return $"Presets: {console.presets.items.Count}. Their buttons are there when the console opens again.";
    }

    [Command("Clear custom XML presets")]
    public void Clear()
    {
        console.presets = new();
        PlayerPrefs.SetString(StoredKey, "");
    }
}
