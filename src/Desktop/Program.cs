using System.Runtime.InteropServices;
using Desktop;
using KX.Engine;
using VL2.Links;
using VL2.Profiles;

StartOptions options;
try
{
    options = StartOptions.Read(args);
}
catch (ArgumentException error)
{
    Console.Error.WriteLine($"{error.Message}\n\n{StartOptions.Help}");
    return 2;
}
if (options.wantsHelp)
{
    Console.WriteLine(StartOptions.Help);
    return 0;
}
var serverFolder = Path.Combine(DataFolder.Path, "server");
if (options.player is { } player) DataFolder.Path = Path.Combine(DataFolder.Path, $"player-{Uri.EscapeDataString(player.ToLowerInvariant())}");
if (options.opensGallery) DataFolder.Path = Path.Combine(DataFolder.Path, "gallery"); // its scenes must not change the player's data
try
{
    if (!options.opensGallery && SingleInstance.TryActivateRunning(DataFolder.Path, options.link))
    {
        Console.WriteLine("Velmora is already running, and its window was brought to the front. To start it for another player, add --player NAME.");
        return 0;
    }
}
catch (GameNotRespondingException error)
{
    Console.Error.WriteLine($"Velmora has to end: {error.Message}");
    FatalErrorBox.Show(error);
    return 1;
}
if (options.link is { } link) DeepLinkManager.OnDeepLink(link);
if (options is { player: null, isDeveloper: false, opensGallery: false }) _ = Task.Run(LinkRegistration.Refresh);
DefaultName.preferredName = options.player;
ConsoleLog.Connect();
using var logFile = new LogFile(DataFolder.Path);
Log.Info($"Velmora {ProductInfo.Release} on {RuntimeInformation.OSDescription}, {DateTime.UtcNow.ToLocalTime():yyyy-MM-dd}");
try
{
    MissingDependencies.Check();
    using var game = new GameLoop(options, serverFolder);
    game.Run();
    return 0;
}
catch (Exception error)
{
    Log.Error(new MissingDependencies(isRussian: false).Explain(error) ?? "The game has to close", error);
    FatalErrorBox.Show(error);
    return 1;
}
