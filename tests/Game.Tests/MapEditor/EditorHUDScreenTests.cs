using KX;
using KX.Engine;
using Stage.Input;
using Stage.Scene;
using Stage.Testing;
using Stage.Windows;
using Stage.Windows.Components;
using VL2.Database;
using VL2.Database.Managers;
using VL2.Database.Map;
using VL2.Gameplay;
using VL2.Gameplay.Modules.Mods;
using VL2.MapEditor;
using VL2.Matches;
using VL2.Views.Ground;
using PointType = VL2.Gameplay.Modules.Gameplay.PointInfo.Type;

namespace Game.Tests.MapEditor;

/// <summary>Tests for making a map with the mouse on the real screen.</summary>
public sealed class EditorHUDScreenTests : IDisposable
{
    private readonly OpenEditor open = new();

    private static EditorHUDScreen editor => OpenEditor.screen;

    private static MapData map => editor.edited.state.map;

    private static MapScenery land => editor.edited.state.scenery;

    private Driver driver => open.driver;

    public void Dispose() => open.Dispose();

    [Fact]
    public void DraggedBuildingMovesItsCopyAndRoads()
    {
        var village = map.points.list[1].position;
        open.Drag(village, village + new Vector2(-40, 120));
        var moved = map.points.list[1].position;
        Assert.InRange((moved - village).y, 100, 140);
        Assert.Equal(moved * -1, map.points.list[7].position);
        driver.WaitUntil(() => editor.edited.state.hasRoads);
        Assert.Contains(map.routes.list, route => route.Joins(0, 1) && route.points[^1].position == moved);
        driver.Click("icon/undo");
        Assert.Equal(village, map.points.list[1].position);
        driver.Click("icon/redo");
        Assert.Equal(moved, map.points.list[1].position);
        Assert.True(editor.edited.state.hasRoads); // the roads found before
    }

    /// <param name="beside">Distance on the screen between the press and the visible edge of the village.</param>
    [Theory]
    [InlineData(18, true)]
    [InlineData(50, false)]
    public void APressNearAVillageSelectsIt(float beside, bool isHit)
    {
        var (village, seen) = (map.points.list[1].position, OpenEditor.camera.buildings[1]);
        var edge = village + new Vector2(0.4f * seen.size.x * seen.scale.x + beside / OpenEditor.camera.zoom, 0);
        open.Drag(edge, edge + new Vector2(-40, 120));
        Assert.Equal(isHit, map.points.list[1].position != village);
    }

    [Fact]
    public void SliderDragIsOneUndoStep()
    {
        var usual = map.points.list[1].values[0].startValue;
        open.Press(map.points.list[1].position);
        var slider = WindowSystem.root.FindAllInChildren<SliderComponent>().First(slider => slider.isActiveInTree).placeOnStage;
        driver.Drag(slider.center, slider.center + new Vector2(60, 0));
        Assert.True(map.points.list[1].values[0].startValue > usual);
        Assert.Equal(map.points.list[1].values[0].startValue, map.points.list[7].values[0].startValue);
        var once = map.points.list[1].values[0].startValue;
        driver.Run(2);
        driver.Drag(slider.center + new Vector2(60, 0), slider.center);
        driver.Click("icon/undo");
        Assert.Equal(once, map.points.list[1].values[0].startValue);
        driver.Click("icon/undo");
        Assert.Equal(usual, map.points.list[1].values[0].startValue);
    }

    /// <summary>The selection stays on the same building even if undo restores others before it in the list.</summary>
    [Fact]
    public void UndoKeepsTheSelection()
    {
        var first = map.points.list[1].position;
        open.Press(first);
        driver.Click("icon/close");
        var village = map.points.list[2].position;
        open.Press(village);
        driver.Click("icon/undo");
        driver.Click("icon/close");
        Assert.Contains(map.points.list, point => point.position == first);
        Assert.DoesNotContain(map.points.list, point => point.position == village);
        open.Press(first);
        driver.Click("icon/copy");
        driver.Click("icon/undo");
        driver.Find("Drag a building, or take something from here.");
    }

    [Fact]
    public void LakeStaysSelectedAfterUndo()
    {
        editor.ChooseFirst("Water");
        driver.Settle();
        var corner = land.water[0].points[2];
        open.Drag(corner, corner + new Vector2(90, 0));
        Assert.NotEqual(corner, land.water[0].points[2]);
        driver.Click("icon/undo");
        Assert.Equal(corner, land.water[0].points[2]);
        driver.Find("icon/copy");
    }

    /// <summary>Changes are saved without leaving the map, because the program can end at any moment.</summary>
    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void EveryChangeIsSavedBeforeQuitting(bool isLeft)
    {
        editor.edited.Change((header, _) => header.title = "Geese");
        if (isLeft) editor.HideAtOnce();
        driver.Run();
        Application.Quit();
        Assert.Equal("Geese", Assert.Single(DatabaseManager.instance.mapFiles.Read()).title.key);
    }

    [Fact]
    public void MapCanBeTriedAtOnceAndAppearsInFreePlay()
    {
        driver.Click("Try it");
        driver.WaitUntil(WindowSystem.IsOpen<GameplayScreen>);
        var match = WindowSystem.Find<GameplayScreen>()!;
        Assert.Equal(editor.edited.state.header.mapId, match.gameplay.battle.mapHeader.mapId);
        var me = match.gameplay.battle.players.firstLocalPlayer!;
        Assert.Equal(editor.edited.state.header.players![0].player!.color, me.info.color); // always the same side
        driver.WaitUntil(() => match.gameplay.battle.tick > 0);
        me.Defeat(Battle.Results.DefeatStatus.Lose);
        driver.WaitUntil(() => WindowSystem.Current is CompletedMatchScreen { state: WindowState.Shown });
        driver.Click("Go on drawing");
        driver.Settle();
        Assert.IsType<EditorHUDScreen>(WindowSystem.Current);
        Assert.Contains(DatabaseManager.GetFiltered<MapHeader>(map => map.isForFreePlay), map => map.mapId == editor.edited.state.header.mapId);
    }

    [Fact]
    public void TestBattleUsesLastChosenWinMode()
    {
        editor.ShowWholeMap();
        driver.Settle();
        driver.Click("King of the hill");
        Assert.Equal(ModType.KingOfTheHill, editor.edited.trialWinMode);
        driver.Click("King of the hill");
        Assert.Equal(ModType.Conquest, editor.edited.trialWinMode);
        driver.Click("King of the hill");
        driver.Click("Done");
        driver.Settle();
        driver.Click("Try it");
        driver.WaitUntil(WindowSystem.IsOpen<GameplayScreen>);
        Assert.True(WindowSystem.Find<GameplayScreen>()!.gameplay.battle.HasWinMode(ModType.KingOfTheHill));
    }

    /// <summary>Players who leave a test battle by its menu want to continue drawing, not to see the list of maps.</summary>
    [Fact]
    public void LeavingATestBattleReturnsToTheEditor()
    {
        driver.Click("Try it");
        driver.WaitUntil(() => WindowSystem.Find<GameplayScreen>()?.gameplay.battle is { tick: > 0 });
        driver.Settle();
        driver.Key(Key.Escape);
        driver.Settle();
        driver.Click("Go on drawing");
        driver.Settle();
        Assert.IsType<EditorHUDScreen>(WindowSystem.Current);
    }

    /// <summary>Another map would replace what the player has drawn.</summary>
    [Fact]
    public void ARandomMapIsOnlyOfferedBeforeTheFirstChange()
    {
        var header = editor.edited.state.header;
        Assert.DoesNotContain("icon/pinwheel", Signs()); // the player has chosen this one
        WindowSystem.Show<EditorHUDScreen>(screen => screen.OnParametersPass(GameContent.pictures, header, isBeginning: true));
        driver.Settle();
        Assert.Contains("icon/pinwheel", Signs());
        ((EditorHUDScreen)WindowSystem.Current!).edited.Change((header, _) => header.title = "Geese");
        driver.Settle();
        Assert.DoesNotContain("icon/pinwheel", Signs());

        static string[] Signs() => [.. WindowSystem.Current!.FindAllInChildren<ButtonComponent>().Where(button => button.isActiveInTree)
            .Select(button => button.icon.picture.ToString()!)];
    }

    /// <summary>Some levels are available to a people only on maps with such a building.</summary>
    [Fact]
    public void ABuildingIsOfferedWithAllItsLevels()
    {
        var builders = editor.edited.state.header.neutralRace!;
        var usual = builders.buildingsFilter;
        try
        {
            var larger = new BuildingInfo { parameters = new() { type = PointType.Cave, level = 2 } };
            builders.buildingsFilter = [new() { buildingType = PointType.Cave, buildings = [larger] }];
            map.points.list[1].startType = PointType.Cave;
            open.Press(map.points.list[1].position);
            var levels = WindowSystem.root.FindAllInChildren<VariantsComponent>().Single(choice => choice.isActiveInTree);
            levels.MoveRight();
            Assert.Equal(2, map.points.list[1].startLevel);
        }
        finally
        {
            builders.buildingsFilter = usual;
        }
    }

    /// <summary>Changing a village into a tower keeps everything else.</summary>
    [Fact]
    public void ChangingBuildingTypeKeepsOwnerAndSoldiers()
    {
        var before = map.points.list[0];
        open.Press(before.position);
        driver.Click("More");
        WindowSystem.root.FindAllInChildren<VariantsComponent>()
            .Single(choice => choice is { isActiveInTree: true, text.text: "Village" }).MoveRight();
        Assert.Equal((PointType.Tower, before.startOwner, before.values[0].startValue),
            (map.points.list[0].startType, map.points.list[0].startOwner, map.points.list[0].values[0].startValue));
        Assert.Equal(PointType.Tower, map.points.list[6].startType); // its copy
        Assert.True(editor.edited.state.hasRoads);
    }

    [Fact]
    public void AddedPlayersStartAsStrongAsTheFirst()
    {
        var home = map.points.list.Find(point => point.startOwner != null)!;
        var village = map.points.list.FindIndex(point => point.startOwner == null && point.startType == home.startType);
        var newcomer = DatabaseManager.GetFiltered<PlayerInfo>(player => !player.isNeutral).OrderBy(player => player.color)
            .First(player => !map.points.list.Exists(point => point.startOwner == player));
        var buildings = new Buildings(editor.edited);
        buildings.SetOwner(village, newcomer);
        Assert.Equal(4, editor.edited.state.header.players!.Length); // and there is one more on the other side
        Assert.All(map.points.list.Where(point => point.startOwner != null),
            point => Assert.Equal((home.startLevel, home.values[0].startValue), (point.startLevel, point.values[0].startValue)));
        buildings.SetOwner(village, null);
        Assert.Equal(3, editor.edited.state.header.players!.Length);
    }

    [Fact]
    public void TheNumberBelowEachBuildingIsItsGarrison()
    {
        new Buildings(editor.edited).SetSoldiers(1, 23);
        driver.Settle();
        Assert.Equal("23", FindNumber(1));
        Assert.Equal(map.points.list.Select(point => $"{point.values[0].startValue}"), Enumerable.Range(0, map.points.list.Count).Select(FindNumber));

        static string FindNumber(int building) => OpenEditor.camera.buildings[building].FindAllInChildren<Label>().First().text;
    }

    [Fact]
    public void ClearingMapWithoutBeaconsResetsGameModeToConquest()
    {
        editor.ShowWholeMap();
        driver.Settle();
        driver.Click("Beacons");
        driver.Click("Conquest");
        driver.Click("Done");
        driver.Settle();
        foreach (var beacon in Enumerable.Range(0, map.points.list.Count).Where(i => map.points.list[i].isDominationPoint))
            new Buildings(editor.edited).Change(beacon, point => point.isDominationPoint = false);
        Assert.Equal("Editor|NoBeacon", MapProblem.Find(editor.edited.state)!.text.key);
        editor.ShowWholeMap();
        driver.Settle();
        driver.Click("Clear the map");
        driver.Settle();
        Assert.Equal(ModType.Conquest, editor.edited.state.header.gameMode);
        Assert.Null(MapProblem.Find(editor.edited.state));
    }

    [Fact]
    public void ChangesAreCopiedToAllThreeSides()
    {
        driver.Click("icon/options");
        driver.Settle();
        driver.Click("Clear the map");
        driver.Settle();
        Assert.Equal(2, map.points.list.Count);
        driver.Click("icon/options");
        driver.Settle();
        var sides = WindowSystem.Current!.FindAllInChildren<VariantsComponent>().Single(choice => choice.text.text == "Diagonally");
        sides.MoveLeft();
        Assert.Equal("Three, in a circle", sides.text.text);
        driver.Click("Done");
        driver.Settle();
        var homes = map.points.list.Count;
        driver.Click("Tower");
        open.Press(new(0, 420));
        driver.Click("Water");
        open.Draw(Enumerable.Range(0, 25).Select(i => new Vector2(MathF.Cos(i * MathF.PI / 12) * 130, MathF.Sin(i * MathF.PI / 12) * 130)));
        driver.WaitUntil(() => editor.edited.state.hasRoads);
        var towers = map.points.list.Skip(homes).Select(tower => tower.position).ToArray();
        Assert.Equal(3, towers.Length);
        Assert.All(towers, tower => Assert.Equal(towers[0].magnitude, tower.magnitude, 0.1f));
        Assert.Single(land.water); // the lake is in the middle, so it has no copies
        Assert.Contains(map.zones.list, zone => zone.IsPointInside(new(-60, 0)));
        Assert.Contains(map.zones.list, zone => zone.IsPointInside(new(30, 52)));
    }

    [Fact]
    public void SelectedToolStaysUntilRightClick()
    {
        var count = map.points.list.Count;
        driver.Click("Tower");
        open.Press(new(-850, 330));
        open.Press(new(-300, -480));
        Assert.Equal(count + 4, map.points.list.Count); // with their copies
        driver.Find("One more? Press again. A right click puts it away.");
        open.Press(new(-700, -60), button: 1);
        open.Press(new(-60, 520));
        Assert.Equal(count + 4, map.points.list.Count);
    }

    [Fact]
    public void MissingRoomForBuildingIsExplained()
    {
        driver.Click("Village");
        int count;
        do
        {
            count = map.points.list.Count;
            open.Press(new(-400, 150));
        }
        while (map.points.list.Count > count);
        driver.Find("There is no room for one more: take another building away first.");
        open.Press(map.points.list[1].position, button: 1);
        open.Press(map.points.list[1].position);
        driver.Click("icon/copy");
        Assert.Equal(count, map.points.list.Count);
        driver.Find("icon/copy"); // it is still chosen
    }

    /// <summary>A village is put at the nearest free place, which can be far away.</summary>
    [Fact]
    public void AVillageDroppedWithoutRoomMovesAndSaysWhy()
    {
        var (village, other) = (map.points.list[1].position, map.points.list[2].position);
        open.Drag(village, village + new Vector2(-40, 120));
        driver.Run(1);
        Assert.DoesNotContain("has no room", driver.Dump());
        open.Drag(map.points.list[1].position, other);
        Assert.True(Vector2.Distance(map.points.list[1].position, other) > 200);
        driver.Run(5); // the roads are calculated meanwhile
        Assert.Contains("has no room", driver.Dump());
    }

    /// <summary>Players who look for an item press the arrow several times at the same place.</summary>
    [Fact]
    public void ThePagesOfTheToolboxTurnWithoutMovingTheArrow()
    {
        var bounds = driver.Find("icon/arrow").placeOnStage;
        for (var side = 0; side < 2; side++)
        {
            driver.ClickAt(bounds.center);
            Assert.Equal(bounds, driver.Find("icon/arrow").placeOnStage);
        }
        driver.ClickAt(bounds.center);
        Assert.Equal(bounds, driver.Find("icon/left").placeOnStage);
        driver.ClickAt(bounds.center);
        driver.Find("Village");
    }

    /// <summary>All other roads are calculated again after each change.</summary>
    [Fact]
    public void DrawnRoadIsNotRecalculated()
    {
        driver.Click("icon/arrow");
        driver.Click("Road");
        open.Draw([map.points.list[0].position, new(-700, -60), map.points.list[2].position]);
        driver.WaitUntil(() => editor.edited.state.hasRoads);
        Assert.Single(map.routes.list, road => road.isDone && road.Joins(0, 2));
        Assert.Single(map.routes.list, road => road.isDone && road.Joins(6, 8)); // its copy
        Assert.Equal(map.points.list.Count * (map.points.list.Count - 1) / 2, map.routes.list.Count);
    }

    /// <summary>The road's image on the other side joins the same two buildings, and there can be only one road between them.</summary>
    [Fact]
    public void DrawnRoadIsNotReplacedByItsCopy()
    {
        editor.ShowWholeMap();
        driver.Settle();
        driver.Click("Clear the map");
        driver.Settle();
        editor.ShowWholeMap();
        driver.Settle();
        var sides = WindowSystem.Current!.FindAllInChildren<VariantsComponent>().Single(choice => choice.text.text == "Diagonally");
        while (sides.text.text != "On all four sides") sides.MoveLeft();
        driver.Click("Done");
        driver.Settle();
        driver.Click("icon/arrow");
        driver.Click("Road");
        open.Draw([map.points.list[0].position, new(0, -400), map.points.list[1].position]);
        Assert.InRange(Assert.Single(map.routes.list).points.Min(point => point.position.y), -400, -300);
    }

    /// <summary>A drawn road stays where it is, so armies would walk through the trees.</summary>
    [Fact]
    public void ARoadThroughAForestIsReported()
    {
        DrawRoadThrough("Wood");
        driver.Find("Your road runs through water, trees, a cliff or a building: lead it around.");
        var positions = MapProblem.Find(editor.edited.state)!.places;
        Assert.Equal(2, positions.Count); // the other side has its forest and its road, too
        Assert.Contains(positions, position => Vector2.Distance(position, new(-700, -60)) < 130);
    }

    [Fact]
    public void ARoadThroughALakeGetsABridge()
    {
        DrawRoadThrough("Water");
        Assert.Null(MapProblem.Find(editor.edited.state));
        Assert.Equal(2, land.bridges.Length); // one on the other side
    }

    [Fact]
    public void BridgeIsDeletedWithItsDrawnRoad()
    {
        DrawRoadThrough("Water");
        driver.Key(Key.Escape);
        open.Press(new(-700, -60));
        driver.Click("icon/close");
        driver.WaitUntil(() => editor.edited.state.hasRoads);
        Assert.Empty(land.bridges);
    }

    [Fact]
    public void ARoadThroughAVillageIsReported()
    {
        var village = map.points.list[1].position;
        driver.Click("icon/arrow");
        driver.Click("Road");
        open.Draw([map.points.list[0].position, village, map.points.list[3].position]);
        driver.WaitUntil(() => editor.edited.state.hasRoads);
        Assert.Contains(MapProblem.Find(editor.edited.state)!.places, position => Vector2.Distance(position, village) < 60);
    }

    /// <summary>A wall can be useless because it is beside all roads, or block a road for ever. The map itself shows neither.</summary>
    [Fact]
    public void UselessWallsAreReported()
    {
        var beside = new Vector2(-880, 520);
        editor.edited.Change((_, map) => map.destructibleObjects.list.Add(new() { position = beside, radius = 20, hp = 10 }));
        driver.WaitUntil(() => editor.edited.state.hasRoads);
        AssertProblem("Editor|WallBeside", beside);
        var across = (map.points.list[0].position + map.points.list[1].position) / 2;
        editor.edited.Change((_, map)
            => map.destructibleObjects.list[0] = new() { position = across, radius = 150, hp = 10, ignoreTowersDamage = true });
        AssertProblem("Editor|WallForEver", across);
        editor.edited.Change((_, map) => map.destructibleObjects.list[0].ignoreTowersDamage = false);
        Assert.Null(MapProblem.Find(editor.edited.state));

        static void AssertProblem(string text, Vector2 position)
        {
            var problem = MapProblem.Find(editor.edited.state)!;
            Assert.Equal((text, position), (problem.text.key, Assert.Single(problem.places)));
        }
    }

    [Fact]
    public void DeletingDrawnRoadKeepsAllOthers()
    {
        driver.Click("icon/arrow");
        driver.Click("Road");
        open.Draw([map.points.list[0].position, new(-700, -60), map.points.list[2].position]);
        driver.WaitUntil(() => editor.edited.state.hasRoads);
        driver.Key(Key.Escape);
        open.Press(new(-700, -60));
        driver.Click("icon/close");
        Assert.DoesNotContain(map.routes.list, road => road.isDone);
        driver.WaitUntil(() => editor.edited.state.hasRoads);
        Assert.Equal(map.points.list.Count * (map.points.list.Count - 1) / 2, map.routes.list.Count);
    }

    /// <summary>If the only road is drawn, there is none left to calculate.</summary>
    [Fact]
    public void MapWithOnlyDrawnRoadCanBeTried()
    {
        editor.ShowWholeMap();
        driver.Settle();
        driver.Click("Clear the map");
        driver.Settle();
        Assert.Equal(2, map.points.list.Count);
        driver.Click("icon/arrow");
        driver.Click("Road");
        open.Draw([map.points.list[0].position, new(0, 100), map.points.list[1].position]);
        driver.Click("Try it");
        driver.WaitUntil(WindowSystem.IsOpen<GameplayScreen>);
    }

    /// <summary>Maps in the player's folder must obey the rules for all maps, such as that no army walks through water.</summary>
    [Fact]
    public void DrawnWaterIsCopiedAndGetsFordsWhereNeeded()
    {
        driver.Click("Water");
        DrawLake(new(-560, 60));
        Assert.Equal(3, land.water.Length); // with the existing river
        open.Draw(Enumerable.Range(0, 30).Select(i => new Vector2(-450 + 5 * i, 680 - 47 * i)));
        Assert.Equal(5, land.water.Length);
        driver.WaitUntil(() => editor.edited.state.hasRoads);
        Assert.Equal(4, land.fords.Length);
        Assert.Contains(DatabaseManager.instance.mapFiles.Read(), map => map.mapId == editor.edited.state.header.mapId);
    }

    /// <summary>No army had to cross the river before, so there was no ford.</summary>
    [Fact]
    public void MovingBuildingBehindRiverAddsFord()
    {
        open.Press(map.points.list[1].position);
        driver.Click("icon/close");
        driver.Click("Water");
        open.Draw([new(-1250, 190), new(-900, 190), new(-650, 220), new(-560, 350), new(-540, 500), new(-540, 750)]);
        driver.WaitUntil(() => editor.edited.state.hasRoads);
        var fords = land.fords.Length;
        open.Press(new(-300, -480), button: 1);
        open.Drag(map.points.list[1].position, new(-840, 440));
        Assert.InRange(Vector2.Distance(map.points.list[1].position, new(-840, 440)), 0, 60);
        driver.WaitUntil(() => editor.edited.state.hasRoads);
        Assert.Equal(fords + 2, land.fords.Length);
        Assert.Null(MapProblem.Find(editor.edited.state));
    }

    /// <summary>A village in the middle belongs to both sides, so it can't be moved elsewhere.</summary>
    [Fact]
    public void AVillageInTheMiddleOfANewLakeStaysOnAnIsle()
    {
        editor.ShowWholeMap();
        driver.Settle();
        driver.Click("Clear the map");
        driver.Settle();
        new Buildings(editor.edited).Put(PointType.House, Vector2.zero);
        driver.Click("Water");
        DrawLake(Vector2.zero);
        driver.WaitUntil(() => editor.edited.state.hasRoads);
        Assert.Contains(map.points.list, point => point.position == Vector2.zero);
        Assert.DoesNotContain(map.zones.list, zone => zone.zoneType.HasFlag(ZoneType.Obstacle) && zone.IsPointInside(Vector2.zero));
        Assert.Single(land.isles);
        Assert.Null(MapProblem.Find(editor.edited.state));
        Assert.DoesNotContain(land.bridges.Concat(land.fords), crossing => IsOver(crossing, Vector2.zero));

        static bool IsOver(MapScenery.Shape crossing, Vector2 position)
        {
            var (from, delta) = (crossing.points[0], crossing.points[^1] - crossing.points[0]);
            var part = float.Clamp(Vector2.Dot(position - from, delta) / delta.sqrMagnitude, 0, 1);
            return Vector2.Distance(position, from + delta * part) < crossing.width / 2;
        }
    }

    /// <summary>A bridge across the lake's shorter side would lead nowhere.</summary>
    [Fact]
    public void LongLakeBetweenBuildingsCanBeCrossed()
    {
        editor.ShowWholeMap();
        driver.Settle();
        driver.Click("Clear the map");
        driver.Settle();
        driver.Click("Water");
        DrawLake(Vector2.zero, width: 1200, height: 660);
        driver.WaitUntil(() => editor.edited.state.hasRoads);
        Assert.Single(map.routes.list, road => road.Joins(0, 1));
    }

    /// <summary>When water divides a map, neither half is the main one, so both are marked.</summary>
    [Fact]
    public void BothHalvesOfADividedMapAreMarked()
    {
        editor.edited.Change((_, map) =>
        {
            map.zones.list.Add(new() { zoneType = ZoneType.Obstacle, points = [new(-150, -1000), new(150, -1000), new(150, 1000), new(-150, 1000)] });
            for (var i = map.points.list.Count - 1; i >= 0; i--)
                if (MathF.Abs(map.points.list[i].position.x) < 300) map.RemovePointAt(i);
            map.routes.Forget();
        });
        driver.WaitUntil(() => editor.edited.state.hasRoads);
        Assert.Equal(map.points.list.Select(point => point.position), MapProblem.Find(editor.edited.state)!.places);
    }

    /// <summary>Regression test: some landscapes didn't change with the season, and others permanently became a different country.</summary>
    [Fact]
    public void EachLandscapeHasItsOwnWinterAndSummer()
    {
        editor.ShowWholeMap();
        driver.Settle();
        var choices = WindowSystem.Current!.FindAllInChildren<VariantsComponent>().ToArray();
        var (country, season) = (choices[0], choices[1]);
        var looks = new HashSet<Color>();
        foreach (var _ in DatabaseManager.GetSource(database => database.countries)!)
        {
            country.MoveRight();
            var (name, usual) = (country.text.text, land.style);
            Assert.True(looks.Add(usual.ground));
            season.MoveRight();
            Assert.True(looks.Add(land.style.ground), $"{name} looks the same in {season.text.text}");
            Assert.Equal((name, !usual.frozen), (country.text.text, land.style.frozen));
            season.MoveRight();
            Assert.Equal((name, usual), (country.text.text, land.style));
        }
    }

    /// <summary>Random maps also get landscapes that players can't choose. Such a map must not be called a meadow.</summary>
    [Fact]
    public void LandscapeThatCantBeChosenHasANameOfItsOwn()
    {
        var special = DatabaseManager.GetFilteredFirst<MapHeader>(map => map.name == "maps/crown-hill")!.mapData!()!.frontObjectSource;
        editor.edited.Change((_, map) => ((MapScenery)map.frontObjectSource!).style = ((MapScenery)special!).style);
        editor.ShowWholeMap();
        driver.Settle();
        var country = WindowSystem.Current!.FindInChildren<VariantsComponent>()!;
        Assert.Equal("A land of its own", country.text.text);
        country.MoveRight();
        Assert.Equal("Meadows", country.text.text);
        country.MoveLeft();
        Assert.Equal("Glacier", country.text.text); // the list contains the special landscape only while the map has it
    }

    /// <summary>The country of a night map isn't in the list of countries.</summary>
    [Fact]
    public void NightMapCanBeChangedToDay()
    {
        var dark = (MapScenery)DatabaseManager.GetFilteredFirst<MapHeader>(map => map.name == "maps/lantern-wood")!.mapData!()!.frontObjectSource!;
        editor.edited.Change((header, map) =>
        {
            header.seasonConfig.mapLight = MapLight.Night;
            ((MapScenery)map.frontObjectSource!).style = dark.style;
        });
        editor.ShowWholeMap();
        driver.Settle();
        WindowSystem.Current!.FindAllInChildren<VariantsComponent>().Single(choice => choice.text.text == "Night").MoveRight();
        Assert.Equal((dark.style.ground, Color.white), (land.style.ground, land.style.light));
    }

    /// <summary>The hill on the other side is rotated, but its cliff must be at the bottom, too.</summary>
    [Fact]
    public void ArmiesDontClimbTheCliffsOfHills()
    {
        driver.Click("Hill");
        DrawLake(new(-560, 60));
        driver.WaitUntil(() => editor.edited.state.hasRoads);
        foreach (var foot in new Vector2[] { new(-560, -50), new(560, -170) }) Assert.Contains(map.zones.list, zone => zone.IsPointInside(foot));
    }

    /// <summary>The lake and its copy change together, and a single undo reverts both.</summary>
    [Fact]
    public void LakeCornersCanBeMovedAddedAndRemoved()
    {
        driver.Click("Water");
        DrawLake(new(-560, 60));
        open.Press(new(-300, -480), button: 1);
        var (lake, twin) = (land.water.Length - 2, land.water.Length - 1);
        var drawn = land.water[lake].points;
        open.Press(new(-560, 60));

        open.Drag(drawn[0], drawn[0] + new Vector2(70, 90));
        AssertMoved(drawn[0] + new Vector2(70, 90), land.water[lake].points[0]);
        Assert.Equal(drawn[1..], land.water[lake].points[1..]);
        driver.Click("icon/undo");
        Assert.Equal(drawn, land.water[lake].points);

        open.Press(new(-560, 60));
        var edge = (drawn[0] + drawn[1]) / 2;
        open.Drag(edge, edge + new Vector2(60, 80));
        Assert.Equal(drawn.Length + 1, land.water[lake].points.Length);
        AssertMoved(edge + new Vector2(60, 80), land.water[lake].points[1]);

        open.Drag(land.water[lake].points[1], drawn[0]);
        Assert.Equal(drawn, land.water[lake].points);

        void AssertMoved(Vector2 wanted, Vector2 corner)
        {
            Assert.InRange(Vector2.Distance(wanted, corner), 0, 12);
            Assert.Contains(land.water[twin].points, other => Vector2.Distance(other, corner * -1) < 1);
        }
    }

    /// <summary>Water and cliffs also create such zones. These are invisible and can't be selected.</summary>
    [Theory]
    [InlineData("No way through")]
    [InlineData("Water")]
    public void ObstacleZoneStaysSelectedUnlessItBelongsToLake(string kind)
    {
        Vector2[] corners = [new(-640, 0), new(-480, 0), new(-480, 100), new(-640, 100)];
        editor.edited.Change((_, map) => map.zones.list.Add(new() { zoneType = ZoneType.BlindZone, points = corners }));
        driver.Settle();
        open.Press(new(-560, 50));
        Switch();
        Assert.NotEqual(ZoneType.BlindZone, map.zones.list[^1].zoneType);
        Switch();
        Assert.Equal(ZoneType.BlindZone, map.zones.list[^1].zoneType);
        Vector2[] shore = [.. corners.Select(corner => corner * 1.2f)];
        editor.edited.Change((_, map) => ((MapScenery)map.frontObjectSource!).water = [new() { points = shore }]);
        Switch();
        driver.Find("Drag a building, or take something from here.");

        void Switch()
        {
            WindowSystem.root.FindAllInChildren<CheckboxComponent>().Single(box => box.isActiveInTree && box.label.text == kind).OnClick();
            driver.Settle();
        }
    }

    /// <summary>A map with a zone that is too small couldn't be saved.</summary>
    [Fact]
    public void ZoneCantBecomeTooSmall()
    {
        Vector2[] corners = [new(-640, 0), new(-480, 0), new(-560, 130)];
        editor.edited.Change((_, map) => map.zones.list.Add(new() { zoneType = ZoneType.BlindZone, points = corners }));
        driver.Settle();
        open.Press(new(-560, 50));
        open.Drag(corners[2], new(-560, 4));
        Assert.Equal(corners, map.zones.list[^1].points);
        open.Drag(corners[2], new(-560, 80));
        Assert.InRange(map.zones.list[^1].points.Max(corner => corner.y), 70, 90);
    }

    /// <summary>The ends of a drawn road stay at its buildings, and calculated roads aren't affected.</summary>
    [Fact]
    public void ADrawnRoadIsBentAndNarrowedAtOnePlace()
    {
        driver.Click("icon/arrow");
        driver.Click("Road");
        open.Draw([map.points.list[0].position, new(-700, -60), map.points.list[2].position]);
        driver.WaitUntil(() => editor.edited.state.hasRoads);
        driver.Key(Key.Escape);
        open.Press(new(-700, -60));
        var before = Road();
        var bend = before.points.MinBy(point => Vector2.Distance(point.position, new(-700, -60)))!.position;
        open.Press(bend);
        driver.Find("Right here");
        var width = WindowSystem.root.FindAllInChildren<VariantsComponent>().First(choice => choice.isActiveInTree);
        width.MoveLeft();
        open.Drag(bend, bend + new Vector2(80, 0));
        driver.WaitUntil(() => editor.edited.state.hasRoads);
        var road = Road();
        Assert.Equal((before.points[0].position, before.points[^1].position), (road.points[0].position, road.points[^1].position));
        Assert.InRange(Assert.Single(road.points, point => point.width < 1).position.x, bend.x + 60, bend.x + 100);
        Assert.Equal(map.points.list.Count * (map.points.list.Count - 1) / 2, map.routes.list.Count);

        static MapRoutesModule.SplineRouteInfo Road() => map.routes.list.Find(road => road.isDone && road.Joins(0, 2))!;
    }

    [Fact]
    public void AGamepadDrawsALakeAndPutsATower()
    {
        driver.SwitchToPad();
        Choose("Water");
        driver.HoldPad(PadButton.South);
        foreach (var delta in new Vector2[] { new(1, 0), new(0, -1), new(-1, 0), new(0, 1) }) driver.PushStick(delta, seconds: 0.3f);
        driver.ReleasePad(PadButton.South);
        Assert.True(land.water.Length > 1);
        var count = map.points.list.Count;
        Choose("Tower");
        driver.PushStick(new(-1, 0.4f), seconds: 0.5f);
        driver.PressPad(PadButton.South);
        Assert.Equal(count + 2, map.points.list.Count);
        driver.PressPad(PadButton.LeftShoulder);
        Assert.Equal(count, map.points.list.Count);
        driver.PushStick(new(0, 1), seconds: 0.4f); // the tower would be hidden below the panel
        driver.PressPad(PadButton.South);
        Assert.Equal(count, map.points.list.Count);

        void Choose(string what)
        {
            driver.PressPad(PadButton.Down);
            while (WindowInput.Selected != driver.Find(what)) driver.PressPad(PadButton.Right);
            driver.PressPad(PadButton.South);
        }
    }

    [Fact]
    public void SecondPressSelectsZoneBelow()
    {
        Vector2[] around = [new(-620, 0), new(-500, 0), new(-500, 100), new(-620, 100)];
        Vector2[] inside = [new(-600, 20), new(-520, 20), new(-520, 80), new(-600, 80)];
        editor.edited.Change((_, map) =>
        {
            map.zones.list.Add(new() { zoneType = ZoneType.BlindZone, points = inside });
            map.zones.list.Add(new() { zoneType = ZoneType.Slowdown, points = around });
        });
        driver.Settle();
        var position = new Vector2(-560, 50);
        open.Press(position);
        open.Press(position);
        open.Drag(position, position + new Vector2(0, 60));
        Assert.Equal(around, map.zones.list[^1].points);
        Assert.InRange(map.zones.list[^2].points.Max(corner => corner.y), 130, 150);
    }

    [Fact]
    public void KeysAloneMoveAVillageAndPutATower()
    {
        var village = map.points.list[1].position;
        var delta = OpenEditor.camera.WorldToScreen(village) - WindowSystem.screen.size / 2;
        Hold(delta.x < 0 ? Key.Left : Key.Right, MathF.Abs(delta.x) / 520);
        Hold(delta.y < 0 ? Key.Up : Key.Down, MathF.Abs(delta.y) / 520);
        driver.Send(new(InputKind.KeyDown) { key = Key.Enter });
        Hold(Key.Up, 0.06f);
        driver.Send(new(InputKind.KeyUp) { key = Key.Enter });
        Assert.InRange(map.points.list[1].position.y - village.y, 50, 200);
        driver.Key(Key.Tab);
        Assert.Equal("Editor|Owner0", WindowInput.Selected!.meaning);
        driver.Key(Key.Escape);
        driver.Key(Key.Tab);
        driver.Key(Key.Up);
        Assert.Null(WindowInput.Selected);
        driver.Key(Key.Tab);
        while (WindowInput.Selected != driver.Find("Tower")) driver.Key(Key.Right);
        driver.Key(Key.Enter);
        Hold(Key.Left, 0.12f);
        var count = map.points.list.Count;
        driver.Key(Key.Enter);
        Assert.Equal(count + 2, map.points.list.Count);

        void Hold(Key key, float seconds)
        {
            driver.Send(new(InputKind.KeyDown) { key = key });
            driver.Run(seconds);
            driver.Send(new(InputKind.KeyUp) { key = key });
        }
    }

    /// <summary>Both maps are new, and the one in the editor isn't saved yet.</summary>
    [Fact]
    public void SavingKeepsMapReceivedMeanwhile()
    {
        var given = DataAsset.Instantiate(DatabaseManager.instance.matches.FindMap(1)!);
        (given.id, given.mapId, given.title) = (123_456, 123_456, "From a friend");
        var kept = DatabaseManager.instance.ownMaps.Keep(new(RecordWriter.Write(given), []));
        open.Drag(map.points.list[1].position, map.points.list[1].position + new Vector2(0, 100));
        editor.HideAtOnce();
        driver.WaitUntil(() => !Loader.isShown);
        Assert.Equal(["From a friend", "Two Fords, my way"], DatabaseManager.instance.mapFiles.Read().Select(own => own.title.key).Order());
        DatabaseManager.instance.ownMaps.Delete(kept);
    }

    /// <summary>Draws water or a wood, and a road that leads through it.</summary>
    private void DrawRoadThrough(string what)
    {
        driver.Click(what);
        open.Press(new(-700, -60));
        driver.Click("icon/arrow");
        driver.Click("Road");
        open.Draw([map.points.list[0].position, new(-700, -60), map.points.list[2].position]);
        driver.WaitUntil(() => editor.edited.state.hasRoads);
    }

    private void DrawLake(Vector2 middle, float width = 260, float height = 180) => open.Draw(Enumerable.Range(0, 25).Select(i =>
    {
        var (sine, cosine) = MathF.SinCos(i * MathF.PI / 12);
        return middle + new Vector2(cosine * width, sine * height) / 2;
    }));
}
