using Stage.Windows;
using VL2.Managers;
using VL2.Profiles;
using VL2.UI;

namespace VL2.DeveloperConsole.Topics;

/// <summary>Lists and closes windows.</summary>
[Topic("uiwindowssystem", "uiws")]
internal sealed class WindowsTopic(CommandConsole console)
{
    private const string Line = "-----------------------------------------------------------";

    [Command("Forces clean all windows")]
    public void CleanForced() => WindowSystem.HideAll(null, atOnce: true, Keep());

    [Command("Open default windows")]
    public void Default() => HomeScreen.current?.Open(HomeScreen.Play);

    [Command("Print window states")]
    public string State() => string.Join('\n', WindowSystem.Windows.Select(window
        => $"{window.name} ({window.GetType().Name}), {window.state}, {window.activeState}"));

    /// <summary>Lists the number of listeners for each type of profile change.</summary>
    [Command("Print events state")]
    public string Events() => string.Join('\n', Enum.GetValues<CallbackEventType>()
        .Select(type => $"Key: {type}, Events: {SocialUtils.player.CountCallbacks(type)}"));

    [Command("Hide window by type")]
    public void Hide(string type) => Find(type)?.Hide();

    [Command("Hide window and clean")]
    public void HideAndClean(string type) => Find(type)?.HideAtOnce();

    [Command("Hide all unused and clean")]
    public void HideAllAndCleanUnused() => HideAll([.. Keep(), WindowSystem.Current]);

    [Command("Hide all and clean")]
    public void HideAllAndClean() => HideAll(Keep());

    [Command("Hide and clean current windows and opens default")]
    public void Restart() => GameManager.FullRestart();

    [Command("Run memory test")]
    public void MemoryTest()
    {
        console.Print($"{Line}\nCurrent State:\n");
        console.Run("gc memory");
        console.Print("Cleanup:");
        WindowSystem.HideAll(() =>
        {
            console.Print("After Cleanup State:");
            console.Run("gc memory");
            console.Print(Line);
        }, atOnce: true, Keep());
    }

    private static LayoutWindow?[] Keep() => [HomeScreen.current, WindowSystem.Find<ConsoleScreen>(), WindowSystem.Find<PerformanceOverlay>()];

    private void HideAll(LayoutWindow?[] keep)
    {
        console.Print("Waiting...");
        WindowSystem.HideAll(() => console.Print("Completed!"), atOnce: false, keep);
    }

    private LayoutWindow? Find(string type)
    {
        var all = WindowSystem.Windows.Except(Keep()).OfType<LayoutWindow>().ToArray();
        var found = Array.Find(all, window => type.Equals(window.GetType().Name, StringComparison.OrdinalIgnoreCase)
            || type.Equals(window.GetType().FullName, StringComparison.OrdinalIgnoreCase));
        if (found != null) return found;
        console.Print("Screen not found. Use from this list only: (case-insensitive)");
        foreach (var window in all) console.Print($"{window.GetType().FullName} ({window.GetType().Name})");
        return null;
    }
}
