using KX.Content;
using KX.Engine;
using Stage.Texts;

namespace VL2.DeveloperConsole.Topics;

/// <summary>Commands that show the game's texts or their keys, and reload the texts.</summary>
[Topic("uiwindowslocalization", "uiwl")]
internal sealed class TextsTopic
{
    /// <summary>Prints the game's version. If the game uses content of the server, a hash of this content is added.</summary>
    [Command("Prints current version id")]
    public string Version()
        => $"UI.Windows Localization version: \t{ProductInfo.VERSION}{(ServerContent.current?.mark is { } mark ? $" {mark}" : "")}";

    [Command("Turns test mode on for localization testing", button = "UIWL/TESTMODE ON")]
    public void TestModeOn() => Show(keys: true);

    [Command("Turns test mode off", button = "UIWL/TESTMODE OFF")]
    public void TestModeOff() => Show(keys: false);

    [Command("Get Localization by Key")]
    public string Get(string key) => Localization.Get(key);

    /// <summary>Reloads the texts, so that changes are visible without a restart.</summary>
    [Command("Pull Localization")]
    public string Pull() => Pull(ContentFolder.Of("texts"));

    [Command("Pull Localization by the path")]
    public string Pull(string path)
    {
        if (!Directory.Exists(path)) throw new FormatException($"There is no folder `{path}`");
        Localization.Load(path, Localization.language, ServerContent.current);
        return "Pull completed.";
    }

    private static void Show(bool keys)
    {
        Localization.showsKeys = keys;
        Localization.SetLanguage(Localization.language);
    }
}
