/*
 * Drives the screen on which a match on a map is set up and checks that its choices reach the
 * battle. The tests open a scene on a driver's stage, let it settle, change a selector and press
 * Play; those that look at the battle then press Enter to skip the wait and read it from the
 * GameplayScreen. Windows are found through the static WindowSystem, not through the driver. Where
 * a choice must be remembered, the window is hidden and the scene opened a second time before
 * Play.
 */
using Stage.Input;
using Stage.Testing;
using Stage.Windows;
using Stage.Windows.Components;
using VL2.Database.Map;
using VL2.Gallery;
using VL2.Gameplay.Modules;
using VL2.Gameplay.Modules.Gameplay;
using VL2.Gameplay.Modules.Mods;
using VL2.Managers;
using VL2.Matches;

namespace Game.Tests.Matches;

public sealed class MapScreenTests
{
    private readonly Driver driver = new();

    [Fact]
    public void LargestInterfaceShowsSeatsAndPlayWithoutScrolling()
    {
        // Hides the field of the same name, because the interface scale has to be given when a
        // driver is made. The last entry of InterfaceSize.all is taken as the largest.
        var driver = new Driver(interfaceScale: InterfaceSize.all[^1].scale);
        Scene.Find("screens/map")!.Open(driver.stage, GameContent.Load());
        driver.Settle();
        // Last throws if no scroll area holds a seat, so the check of all seats below can't pass
        // on an empty list.
        var list = WindowSystem.root.FindAllInChildren<ScrollComponent>()
            .Last(scroll => scroll.FindAllInChildren<SeatComponent>().Any()).placeOnStage;
        Assert.All(WindowSystem.root.FindAllInChildren<SeatComponent>(), seat => Assert.InRange(seat.placeOnStage.yMax, list.yMin, list.yMax));
        driver.Click("Play"); // fails if the button can't be pressed without scrolling
        Assert.True(WindowSystem.IsOpen<WaitingScreen>());
    }

    [Fact]
    public void TeamChoiceIsRememberedAndGivesAnAlly()
    {
        Scene.Find("screens/map")!.Open(driver.stage, GameContent.Load());
        driver.Settle();
        // With the quotes in the search, a longer text that merely contains the word doesn't
        // count.
        Assert.DoesNotContain("\"Ally\"", driver.Dump());
        WindowSystem.root.FindAllInChildren<VariantsComponent>().Single(choice => choice.text.text == "Everyone for themselves").MoveRight();
        driver.Run();
        Assert.Contains("\"Ally\"", driver.Dump());
        WindowSystem.Current!.HideAtOnce();
        Scene.Find("screens/map")!.Open(driver.stage, GameContent.Load()); // the choice is remembered
        driver.Settle();
        driver.Click("Play");
        driver.Settle();
        driver.Key(Key.Enter);
        driver.Settle();
        var players = WindowSystem.Find<GameplayScreen>()!.gameplay.battle.players;
        // Assert.Single fails for none as well as for two, so the remembered choice must give
        // exactly one ally.
        Assert.Single(players.players, player => players.CompareMyRelations(player, players.firstLocalPlayer, PlayersModule.PlayersFilter.Allies));
    }

    [Fact]
    public void SpecialRulesAreRememberedAndShownOnMapScreen()
    {
        Scene.Find("screens/map")!.Open(driver.stage, GameContent.Load());
        driver.Click("icon/options");
        driver.Click("Morale by hand");
        // Found by its position, so a selector added behind the weather would be moved instead.
        WindowSystem.Current!.FindAllInChildren<VariantsComponent>().Last().MoveRight(); // the weather
        driver.Click("Done");
        driver.Settle();
        WindowSystem.Current!.HideAtOnce();
        Scene.Find("screens/map")!.Open(driver.stage, GameContent.Load());
        driver.Settle();
        Assert.Contains("\"Clear sky · Morale by hand\"", driver.Dump());
        driver.Click("Play");
        driver.Settle();
        driver.Key(Key.Enter);
        driver.Settle();
        var rules = WindowSystem.Find<GameplayScreen>()!.gameplay.battle.setup.startParameters;
        // No step above picks a season; Winter is expected without being chosen, next to the two
        // rules that were changed.
        Assert.Equal((true, MapWeather.Clear, MapSeason.Winter), (rules.manualMorale, rules.mapWeather, rules.mapSeason));
    }

    [Fact]
    public void MatchUsesChosenWinMode()
    {
        Scene.Find("screens/map-rules")!.Open(driver.stage, GameContent.Load());
        driver.Settle();
        Assert.Contains("\"Take every building!\"", driver.Dump());
        WindowSystem.root.FindAllInChildren<RulesComponent>().Single().FindAllInChildren<VariantsComponent>().Single().MoveRight();
        driver.Run();
        Assert.Contains("\"Hold the throne longer than all others!\"", driver.Dump());
        driver.Click("Play");
        driver.Settle();
        driver.Key(Key.Enter); // skips the waiting
        driver.Settle();
        var battle = WindowSystem.Find<GameplayScreen>()!.gameplay.battle;
        Assert.Equal(ModType.KingOfTheHill, battle.parameters.common.winMode);
        // The mode must also shape the battlefield: two points have to be of its type, besides the
        // parameter being set.
        Assert.Equal(2, battle.gameplay.points.Count(point => point.type == PointInfo.Type.KingOfTheHill));
    }
}
