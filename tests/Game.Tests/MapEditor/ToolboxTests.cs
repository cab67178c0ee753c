using KX;
using Stage.Testing;
using VL2.Database;
using VL2.Database.Managers;
using VL2.Managers;
using VL2.MapEditor;

namespace Game.Tests.MapEditor;

/// <summary>Tests for taking items from the panel below the map.</summary>
public sealed class ToolboxTests : IDisposable
{
    private readonly OpenEditor open = new();

    private static MapState state => OpenEditor.screen.edited.state;

    private Driver driver => open.driver;

    public void Dispose() => open.Dispose();

    [Theory]
    [InlineData("Tower")]
    [InlineData("Water")]
    [InlineData("Wood")]
    public void ItemDraggedOntoMapIsPlacedAndDeselected(string what)
    {
        var before = Count();
        driver.Drag(driver.Find(what).placeOnStage.center, OpenEditor.camera.WorldToScreen(new(-300, -300)));
        Assert.Equal(before + 2, Count()); // with its copy
        driver.Find("Drag a building, or take something from here.");

        static int Count() => state.map.points.list.Count + state.scenery.water.Length + state.scenery.woods.Length;
    }

    /// <summary>The panel's text covers the map, so a village placed there would be hidden.</summary>
    [Fact]
    public void APressOnThePanelDoesntReachTheMap()
    {
        var before = state;
        driver.Click("Village");
        var words = driver.Find("Where shall it stand? Press on the ground.").placeOnStage.center;
        driver.ClickAt(words);
        Assert.Same(before, state);
        driver.ClickAt(words, button: 1);
        driver.Find("Drag a building, or take something from here."); // nothing is selected any more
    }

    /// <summary>A press just beside a button must not create a pond. Farther away the press reaches the map.</summary>
    [Fact]
    public void APressBetweenTheUpperButtonsDoesntReachTheLand()
    {
        var before = state;
        driver.Click("Water");
        var (undo, redo, options) = (Find("icon/undo"), Find("icon/redo"), Find("icon/options"));
        driver.ClickAt((undo + redo) / 2);
        Assert.Same(before, state);
        driver.ClickAt((options + undo) / 2);
        Assert.NotSame(before, state);

        Vector2 Find(string button) => driver.Find(button).placeOnStage.center;
    }

    [Fact]
    public void BuildingDroppedOnPanelReturnsToItsPlace()
    {
        var before = state;
        var village = OpenEditor.camera.WorldToScreen(state.map.points.list[1].position);
        driver.Drag(village, driver.Find("Drag a building, or take something from here.").placeOnStage.center);
        Assert.Same(before, state);
        driver.Find("Soldiers at the start: 4"); // the village is still selected
    }

    /// <summary>The map below the panel would take this as a new selection, or drag what is hidden there.</summary>
    [Fact]
    public void APressBesideTheSliderKeepsTheSelection()
    {
        open.Press(state.map.points.list[1].position);
        var words = driver.Find("Soldiers at the start: 4").placeOnStage.center;
        driver.Drag(words, words + new Vector2(0, 60));
        driver.Find("Soldiers at the start: 4");
    }

    /// <param name="way">How far the pointer moves away from the village's button before it returns.</param>
    [Theory]
    [InlineData(250, "Drag a building, or take something from here.")]
    [InlineData(15, "Where shall it stand? Press on the ground.")]
    public void DragBackToToolboxCancelsButShakyClickSelects(float way, string hint)
    {
        var before = state;
        var village = driver.Find("Village").placeOnStage.center;
        driver.Press(village);
        driver.Move(village - new Vector2(0, way));
        driver.Move(village);
        driver.Release(village);
        Assert.Same(before, state);
        driver.Find(hint);
    }

    [Theory]
    [InlineData("Water")]
    [InlineData("Village")]
    public void PressOnBuildingSelectsItWithAnyTool(string what)
    {
        driver.Click(what);
        open.Press(state.map.points.list[1].position);
        driver.Find("Soldiers at the start: 4");
    }

    [Fact]
    public void SinglePressCreatesPond()
    {
        var count = state.scenery.water.Length;
        driver.Click("Water");
        open.Press(new(-700, -100));
        Assert.Equal(count + 2, state.scenery.water.Length);
        driver.Find("What you draw repeats on each side. You can change that in “The whole map”.");
    }

    [Fact]
    public void ARiverIsCopiedLikeABuilding()
    {
        var count = state.scenery.water.Length;
        OpenEditor.screen.ChooseFirst("Water");
        driver.Settle();
        driver.Click("icon/copy");
        Assert.Equal(count + 2, state.scenery.water.Length); // beside the middle of the map a river has a copy
    }

    [Fact]
    public void LastMapChangeIsSavedBeforeRestart()
    {
        OpenEditor.screen.edited.Change((header, _) => header.title = "Ducks");
        driver.Run(0.02f); // this title is being saved now
        OpenEditor.screen.edited.Change((header, _) => header.title = "Geese");
        GameManager.FullRestart();
        driver.Run(0.1f);
        DatabaseManager.LoadIfNeeded();
        Assert.Contains(DatabaseManager.GetFiltered<MapHeader>(EditorLauncher.IsOwn), map => map.title.key == "Geese");
    }
}
