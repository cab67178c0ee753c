using KX.Engine;
using Stage.Windows;
using VL2.Gallery;

namespace VL2.DeveloperConsole.Scenes;

/// <summary>The console after a few commands.</summary>
internal static class ConsoleScenes
{
    [GalleryScene("screens/console")]
    public static void Show()
    {
        var console = new CommandConsole();
        foreach (var line in new[] { "version", "fps help", "fps target soon", "nobody knows" }) console.Enter(line);
        console.Print("A match has ended before its time", LogLevel.Error);
        console.Dispose(); // so that it doesn't receive the log of other scenes
        WindowSystem.Show<ConsoleScreen>(screen => screen.OnParametersPass(console));
    }
}
