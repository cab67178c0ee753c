/*
 * Checks which tutorial hints a newcomer sees when opening the map editor, and that menu lessons
 * stay out of it. Both tests create the player's map folder, start the menu lessons and then go
 * through Open, which launches the editor on a map and runs the driver briefly so that windows can
 * appear. Dispose deletes the player's maps from the database and disk, because a leftover map
 * would make the next player no newcomer.
 */
using Game.Tests.Online;
using KX.Engine;
using Stage.Windows;
using VL2.Database;
using VL2.Database.Managers;
using VL2.MapEditor;
using VL2.Tutorials;

namespace Game.Tests.MapEditor;

/// <summary>Tests for a player who opens the map editor for the first time.</summary>
public sealed class FirstOwnMapTests : NewcomerTest
{
    public override void Dispose()
    {
        Application.Quit(); // finishes saving
        // ToArray finishes the query before the first deletion, so that deleting can't disturb the
        // enumeration.
        foreach (var own in DatabaseManager.GetFiltered<MapHeader>(EditorLauncher.IsOwn).ToArray()) DatabaseManager.instance.ownMaps.Delete(own);
        Directory.Delete(ContentFolder.OfPlayer("data/maps"), recursive: true);
        base.Dispose();
    }

    /// <summary>Each of the two hints is shown once, and neither to players who have already saved a map.</summary>
    [Fact]
    public void FirstOwnMapGetsHintsForWaterAndTestBattleOnce()
    {
        Directory.CreateDirectory(ContentFolder.OfPlayer("data/maps"));
        MenuLessons.instance.InitializeAfterAuth(null);
        var map = DatabaseManager.GetFilteredFirst<MapHeader>(map => map.name == "maps/two-fords")!;
        Open(map);
        Assert.True(isShown);
        driver.Click("Water");
        Assert.False(isShown);
        var editor = WindowSystem.Find<EditorHUDScreen>()!;
        driver.SwitchToPad();
        WindowInput.Select(null); // the gamepad now moves the water over the map
        // This edit has to come before the wait below, which ends once a map of the player's own
        // is in the database.
        editor.edited.Change((header, _) => header.title = "Geese");
        driver.Run(1);
        Assert.True(isShown);
        Assert.Null(WindowInput.Selected);
        driver.WaitUntil(() => DatabaseManager.GetFiltered<MapHeader>(EditorLauncher.IsOwn).Any());
        editor.HideAtOnce();
        driver.Settle();
        Open(map);
        Assert.False(isShown);
    }

    [Fact]
    public void MenuLessonsDontStartInMapEditor()
    {
        Directory.CreateDirectory(ContentFolder.OfPlayer("data/maps"));
        var lesson = DatabaseManager.GetFilteredFirst<MenuLessonInfo>(lesson => lesson.memory == "Market")!;
        // The lesson comes from the shared database, so its values are kept here and put back
        // after the editor has opened. Without conditions, and with a wait of 60 seconds, it would
        // still be running when checked.
        var (conditions, actions) = (lesson.conditions, lesson.actions);
        (lesson.conditions, lesson.actions) = ([], [new Wait { seconds = 60 }]);
        MenuLessons.instance.InitializeAfterAuth(null);
        Open(DatabaseManager.GetFilteredFirst<MapHeader>(map => map.name == "maps/two-fords")!);
        (lesson.conditions, lesson.actions) = (conditions, actions);
        // Checked after the lesson is restored, so a failure here can't leave it altered for other
        // tests.
        Assert.False(WindowSystem.IsOpen<TutorialMetaScreen>());
    }

    private static bool isShown => WindowSystem.IsOpen<TutorialWaitForClickScreen>();

    private void Open(MapHeader map)
    {
        EditorLauncher.Change(pictures, map);
        driver.Run(2);
    }
}
