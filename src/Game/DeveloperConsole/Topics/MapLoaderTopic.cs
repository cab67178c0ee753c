using System.Collections;
using KX;
using KX.Engine;
using Stage.Drawing;
using Stage.Windows;
using VL2.Database;
using VL2.Database.Managers;
using VL2.Gameplay;
using VL2.MapEditor;
using VL2.Matches;
using VL2.Matches.Replays;
using VL2.UI;

namespace VL2.DeveloperConsole.Topics;

/// <summary>Opens a map by its name, to play, watch or edit it.</summary>
[Topic("maploader", "map")]
internal sealed class MapLoaderTopic
{
    /// <summary>The maximum duration of a match between computer players, in seconds.</summary>
    private const int LongestMatch = 15 * 60;

    [Command("Begin a match on a map at once. Its name is that of its file, such as two-fords")]
    public string? Load(string name) => Open(name, (pictures, map) => MatchLauncher.Try(pictures, map));

    [Command("Look on while computer players fight for a map. They have done so already, and each moment of it can be seen")]
    public string? Watch(string name) => Open(name, (pictures, map) =>
    {
        var match = ComputerOnlyMatch.Record(map, LongestMatch, seed: GlobalRandom.Range(1, int.MaxValue));
        WindowSystem.Show<WaitingScreen>(screen => screen.OnParametersPass(pictures, match));
    });

    [Command("Draw on a copy of any map, also of one that players can't change")]
    public string? Edit(string name) => Open(name, EditorLauncher.Change);

    [Command("Let matches of this machine wait before each step of their loading")]
    public void Steps(bool state) => FastLoader.isStepsEnabled = state;

    [Command("Take the step that waits", button = "Match/NEXT")]
    public void Next() => FastLoader.MoveNext();

    /// <summary>Quits the current match, and opens a map as soon as the main menu is open.</summary>
    private static string? Open(string name, Action<Pictures, MapHeader> open)
    {
        CurrentMatch.Check();
        var map = DatabaseManager.GetFilteredFirst<MapHeader>(map => map.name == $"maps/{name}" && map.mapData != null)
            ?? throw new FormatException($"Failed map: there is no `{name}`");
        if (WindowSystem.IsOpen<WaitingScreen>()) throw new FormatException("No match can begin now");
        WindowSystem.Find<GameplayScreen>()?.QuitToMenu();
        var opening = Coroutines.Run(OpenFromHome());
        return opening.keepWaiting ? "The map opens as soon as the main menu is there" : null;

        IEnumerator OpenFromHome()
        {
            while (HomeScreen.current == null) yield return null;
            open(HomeScreen.current.pictures, map);
        }
    }
}
