using KX;
using KX.Engine;
using Stage.Drawing;
using Stage.Input;
using Stage.Testing;
using Stage.Windows;
using Stage.Windows.Components;
using VL2.Database;
using VL2.Database.Managers;
using VL2.Gameplay.Modules.Mods;
using VL2.MapEditor;
using VL2.Matches;
using VL2.UI.Components;
using VL2.Views.Ground;

namespace Game.Tests.Matches;

public class MapListScreenTests
{
    private readonly Pictures pictures = GameContent.Load();

    [Fact]
    public void GamepadOpensGeneratedMapAndReturnsToItsCard()
    {
        var driver = new Driver();
        var list = WindowSystem.Show<MapListScreen>(screen => screen.OnParametersPass(pictures))!;
        driver.Settle();
        driver.PressPad(PadButton.Down); // the first press only shows the selection
        driver.PressPad(PadButton.Right);
        var card = WindowInput.Selected;
        Assert.Same(list.FindAllInChildren<MapCard>().ElementAt(1), card);
        driver.PressPad(PadButton.South);
        driver.WaitUntil(WindowSystem.IsOpen<MapScreen>);
        driver.Settle();
        driver.PressPad(PadButton.East);
        driver.Settle();
        Assert.Same(card, WindowInput.Selected);
    }

    /// <summary>Otherwise the pictures would flicker whenever the player returns from a map.</summary>
    [Fact]
    public void TheListOfMapsKeepsItsPictures()
    {
        var driver = new Driver();
        var list = WindowSystem.Show<MapListScreen>(screen => screen.OnParametersPass(pictures))!;
        driver.Settle();
        var picture = list.FindAllInChildren<MapPictureComponent>().ElementAt(3);
        using var before = driver.Draw(pictures);
        list.OnWindowActive();
        driver.stage.Step(1 / 60f, realSeconds: 1 / 60f); // as in the real game, where map pictures are painted on another thread
        driver.stage.End();
        Assert.DoesNotContain("waiting", driver.Dump());
        using var after = driver.Draw(pictures);
        var position = picture.placeOnStage.center;
        Assert.Equal(before.GetPixel((int)position.x, (int)position.y), after.GetPixel((int)position.x, (int)position.y));
    }

    /// <summary>Authors find their broken maps in the list, and a stranger's map can't break the list.</summary>
    [Fact]
    public void ABrokenMapOnlyAffectsItsOwnCardAndCanBeDeleted()
    {
        var folder = ContentFolder.OfPlayer("data/maps");
        Directory.CreateDirectory(folder);
        File.WriteAllBytes(Path.Combine(folder, "torn.uab"), []);
        var database = DatabaseManager.instance;
        database.Load(ContentFolder.Of("data"));
        database.ownMaps.Add(CreateGrey());
        var driver = new Driver();
        var list = WindowSystem.Show<MapListScreen>(screen => screen.OnParametersPass(pictures))!;
        driver.WaitUntil(() => CountDamaged() == 2);
        using (driver.Draw(pictures)) { }
        foreach (var name in new[] { "torn.uab", "Grey" })
        {
            driver.Click(list.FindAllInChildren<MapCard>().Single(card => card.FindAllInChildren<TextComponent>().Any(text => text.text == name)));
            driver.Settle();
            driver.PressPad(PadButton.Right);
            driver.PressPad(PadButton.Right);
            driver.PressPad(PadButton.South);
            driver.Settle();
        }
        Assert.Equal(0, CountDamaged());
        Assert.Empty(Directory.GetFiles(folder));
        Assert.DoesNotContain(FreePlayMaps.all, EditorLauncher.IsOwn);

        int CountDamaged() => list.FindAllInChildren<TextComponent>().Count(text => text.isVisible && text.text == "This map is damaged");
    }

    [Fact]
    public void FailedMapDeletionIsReported()
    {
        var file = Path.Combine(ContentFolder.OfPlayer("data/maps"), "stuck.uab");
        Directory.CreateDirectory(Path.GetDirectoryName(file)!);
        File.WriteAllBytes(file, []);
        DatabaseManager.instance.Load(ContentFolder.Of("data"));
        File.Delete(file);
        Directory.CreateDirectory(file); // a folder, which can't be deleted as a file
        var driver = new Driver();
        var list = WindowSystem.Show<MapListScreen>(screen => screen.OnParametersPass(pictures))!;
        driver.Settle();
        driver.Click(list.FindAllInChildren<MapCard>().Single(card => card.FindAllInChildren<TextComponent>().Any(text => text.text == "stuck.uab")));
        driver.Settle();
        driver.Click("Throw away");
        driver.Settle();
        Directory.Delete(file);
        Assert.Contains("This map can't be thrown away", driver.Dump());
        Assert.Single(DatabaseManager.instance.mapFiles.damaged);
    }

    /// <summary>A map whose country has no colours.</summary>
    private static MapHeader CreateGrey()
    {
        var map = DataAsset.Instantiate(DatabaseManager.instance.matches.FindMap(1)!);
        (map.name, map.id, map.mapId, map.title, map.pack) = ("maps/own-100001", 100001, 100001, "Grey", new("", []));
        var land = DataAsset.Instantiate((MapScenery)MatchRecords.Load(map).frontObjectSource!);
        land.style = DataAsset.Instantiate(land.style);
        land.style.tones = [];
        var build = map.mapData!;
        map.mapData = () =>
        {
            var data = build()!;
            data.frontObjectSource = land;
            return data;
        };
        return map;
    }

    [Fact]
    public void ChosenHeroIsUsedInNextMatches()
    {
        var driver = new Driver();
        var list = WindowSystem.Show<MapListScreen>(screen => screen.OnParametersPass(pictures))!;
        driver.Settle();
        driver.Click("hero/judge");
        driver.Move(driver.Find("hero/marshal").placeOnStage.center);
        Assert.Contains("text \"Judge, on loan\"", driver.Dump()); // shows the chosen hero, not the one under the mouse
        driver.Click(list.FindAllInChildren<MapCard>().ElementAt(2)); // the first existing map
        driver.Settle();
        var seats = WindowSystem.Current!.FindAllInChildren<SeatComponent>()
            .Select(seat => string.Join(' ', seat.FindAllInChildren<TextComponent>().Where(text => text.isVisible).Select(text => text.text)));
        Assert.Contains("Judge You", seats);
    }

    [Fact]
    public void MapListCanBeFilteredByPlayerCount()
    {
        var driver = new Driver();
        var list = WindowSystem.Show<MapListScreen>(screen => screen.OnParametersPass(pictures))!;
        driver.Settle();
        var size = list.Get<VariantsComponent>()!;
        while (size.text.text != "3 players") size.MoveRight();
        driver.Settle();
        var cards = list.FindAllInChildren<MapCard>().Where(card => card.isActiveInTree).Skip(2).ToArray(); // without the cards for new maps
        Assert.NotEmpty(cards);
        Assert.All(cards, card => Assert.Contains(card.FindAllInChildren<TextComponent>(), text => text.text == "3 players"));
        driver.Click(list.FindAllInChildren<MapCard>().ElementAt(1));
        driver.WaitUntil(WindowSystem.IsOpen<MapScreen>);
        Assert.Equal(3, WindowSystem.Current!.FindAllInChildren<SeatComponent>().Count()); // a new map is for three players, too
    }

    [Fact]
    public void RoomMapChooserCanBeFilteredByPlayerCount()
    {
        var driver = new Driver();
        var list = WindowSystem.Show<MapsChooserScreen>(screen
            => screen.OnParametersPass(pictures, FreePlayMaps.all.First(), ModType.Any, [], _ => null, _ => { }))!;
        driver.Settle();
        var playerCount = list.Get<VariantsComponent>()!;
        while (playerCount.text.text != "4 players") playerCount.MoveRight();
        driver.Settle();
        var cards = list.FindAllInChildren<MapCard>().Where(card => card.isActiveInTree).Skip(1).ToArray(); // without the card for a new map
        Assert.NotEmpty(cards);
        Assert.All(cards, card => Assert.Contains(card.FindAllInChildren<TextComponent>(), text => text.text == "4 players"));
    }

    [Fact]
    public void MapsWithTooFewSeatsAreNotRecommended()
    {
        var driver = new Driver();
        WindowSystem.Show<MapsChooserScreen>(screen => screen.OnParametersPass(
            pictures, FreePlayMaps.all.Last(), ModType.Any, [], map => map.players!.Length < 3 ? () => "Only for 2" : null, _ => { }));
        driver.Settle();
        Assert.Contains("Only for 2", driver.Dump());
        Assert.DoesNotContain("Start here", driver.Dump());
    }

    [Fact]
    public void MapsAreVisibleWithoutScrollingInLargestInterface()
    {
        var driver = new Driver();
        driver.stage.Resize(driver.pixels, 1.6f);
        var list = WindowSystem.Show<MapListScreen>(screen => screen.OnParametersPass(pictures))!;
        driver.Settle();
        Assert.True(list.Get<MapCard>()!.placeOnStage.yMin < 0.8f * list.size.y);
    }

    [Fact]
    public void TheListOpensBeforeItsMapsArePaintedAndThenShowsThemAll()
    {
        var driver = new Driver(640, 1200); // high enough for all cards
        WindowSystem.Show<MapListScreen>(screen => screen.OnParametersPass(pictures));
        driver.Run();
        Assert.Equal(0, CountPainted());
        driver.Run();
        driver.Run();
        Assert.Equal(1, CountPainted());
        driver.Settle();
        Assert.Equal(FindPictures().Count(map => map.isActiveInTree), CountPainted());

        int CountPainted()
        {
            using var screen = driver.Draw(pictures);
            return FindPictures().Count(map => HasManyColors(map, screen));
        }

        // the first one is the card for creating a map
        static IEnumerable<MapPictureComponent> FindPictures() => WindowSystem.root.FindAllInChildren<MapPictureComponent>().Skip(1);

        bool HasManyColors(MapPictureComponent map, SkiaSharp.SKBitmap screen)
        {
            var positions = Enumerable.Range(0, 20).Select(i => map.placeOnStage.position + map.size * new Vector2(0.2f + i * 0.03f, 0.5f));
            return positions.Select(at => at * driver.stage.pixelScale).Select(at => screen.GetPixel((int)at.x, (int)at.y))
                .Distinct().Count() > 15; // while the window fades in, the meadow behind it also adds some
        }
    }
}
