using KX;
using KX.Engine;
using Stage.Testing;
using Stage.Windows;
using VL2.Database;
using VL2.Database.Managers;
using VL2.Gallery;
using VL2.MapEditor;
using VL2.Matches;

namespace Game.Tests.MapEditor;

/// <summary>People make a land with the mouse, as the screen shows it.</summary>
public sealed class EditorHUDScreenTests : IDisposable
{
    private readonly Driver driver = new();

    public EditorHUDScreenTests()
    {
        Directory.CreateDirectory(ContentFolder.OwnOf("data/maps"));
        Scene.Find("screens/editor")!.Open(driver.stage, GameContent.Load());
        driver.Settle();
    }

    private static EditorHUDScreen editor => WindowSystem.Find<EditorHUDScreen>()!;

    private static MapData map => editor.edited.state.map;

    public void Dispose() => Directory.Delete(ContentFolder.OwnOf("data/maps"), recursive: true);

    [Fact]
    public void AVillageIsDraggedWithItsTwinAndTheRoadsFollow()
    {
        var village = map.points.list[1].position;
        Drag(village, village + new Vector2(-40, 120));
        var moved = map.points.list[1].position;
        Assert.InRange((moved - village).y, 100, 140);
        Assert.Equal(moved * -1, map.points.list[7].position);
        driver.WaitUntil(() => editor.edited.state.hasRoads);
        Assert.Contains(map.routes.list, route => route.Joins(0, 1) && route.points[^1].position == moved);
        driver.Click("icon/undo");
        Assert.Equal(village, map.points.list[1].position);
        driver.Click("icon/redo");
        Assert.Equal(moved, map.points.list[1].position);
        Assert.True(editor.edited.state.hasRoads); // those that were found before
    }

    [Fact]
    public void TheLandIsTriedAtOnceAndLiesInFreePlayFromThenOn()
    {
        driver.Click("Try it");
        driver.WaitUntil(WindowSystem.IsOpen<GameplayScreen>);
        var match = WindowSystem.Find<GameplayScreen>()!;
        Assert.Equal(editor.edited.state.header.mapId, match.gameplay.battle.mapHeader.mapId);
        match.QuitToMenu();
        driver.Settle();
        Assert.IsType<EditorHUDScreen>(WindowSystem.Current);
        Assert.Contains(DatabaseManager.GetFiltered<MapHeader>(map => map.isForFreePlay), map => map.mapId == editor.edited.state.header.mapId);
    }

    private void Drag(Vector2 from, Vector2 to)
    {
        var land = WindowSystem.root.FindDown<EditedLand>(_ => true)!;
        driver.Drag(land.WorldToScreen(from), land.WorldToScreen(to));
    }
}
