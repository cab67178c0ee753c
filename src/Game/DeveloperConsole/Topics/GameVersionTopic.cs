using KX.Engine;

namespace VL2.DeveloperConsole.Topics;

/// <summary>Prints the version of the game, and can interrupt its loading.</summary>
[Topic("productinfo")]
internal sealed class GameVersionTopic
{
    [Command("Breaks current loading process")]
    public void StopLoading() => Managers.Managers.StopLoading();

    [Command("Prints current version id")]
    public string Version() => $"Product version: \t{ProductInfo.VERSION}";
}
