using Stage.Windows;
using VL2.Database;
using VL2.Database.Managers;
using VL2.Gameplay;
using VL2.Matches;
using VL2.UI;

namespace VL2.DeveloperConsole.Topics;

/// <summary>Leads into matches without any page of the menu.</summary>
[Topic("maploader", "map")]
internal sealed class MapLoaderTopic
{
    [Command("Begin a match on a map at once. Its name is that of its file, such as two-fords")]
    public void Load(string name)
    {
        OwnMatch.Check();
        var map = DatabaseManager.GetFilteredFirst<MapHeader>(map => map.name == $"maps/{name}" && map.mapData != null)
            ?? throw new FormatException($"Failed map: there is no `{name}`");
        if (HomeScreen.current is not { } home || WindowSystem.IsOpen<WaitingScreen>()) throw new FormatException("No match can begin now");
        WindowSystem.Find<GameplayScreen>()?.QuitToMenu();
        MatchDoor.Try(home.pictures, map);
    }

    [Command("Let matches of this machine wait before each step of their loading")]
    public void Steps(bool state) => FastLoader.isStepsEnabled = state;

    [Command("Take the step that waits", button = "Match/NEXT")]
    public void Next() => FastLoader.MoveNext();
}
