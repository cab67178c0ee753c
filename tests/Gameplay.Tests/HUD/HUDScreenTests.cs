using Game.Tests;
using KX.Engine;
using Stage.Input;
using Stage.Testing;
using Stage.Texts;
using Stage.Windows;
using Stage.Windows.Components;
using VL2.Gameplay;
using VL2.Gameplay.HUD;
using VL2.Gameplay.Modules.Gameplay;
using VL2.Managers;
using VL2.Matches;

namespace Gameplay.Tests.HUD;

public class HUDScreenTests
{
    private const int Home = 0;

    private readonly PlayedMatch match = new();

    private float percent => match.gameplay.playerInput!.share.percent;

    [Fact]
    public void TheShareIsChosenByButtonsAndKeys()
    {
        match.Click(Home);
        match.driver.Click("25%");
        Assert.Equal(0.25f, percent);
        match.driver.Scroll("25%", 1);
        Assert.Equal(0.5f, percent);
        match.driver.Key(Key.Digit3);
        Assert.Equal(0.75f, percent);
        match.driver.Send(new(InputKind.Wheel) { position = new(0, 1), isNatural = true }); // the fingers move down, so the share gets smaller
        Assert.Equal(0.5f, percent);
        match.driver.Click("100%");
        Assert.Equal(1, percent);
        Assert.Equal([Home], match.selected); // no press has reached the map below

        match.battle.AddFlags(BattleFlags.NoPercentChooser);
        match.driver.Run();
        Assert.DoesNotContain("100%", match.driver.Dump());
    }

    [Theory]
    [InlineData(0, 0.25f)]
    [InlineData(0.255f, 0.25f)]
    [InlineData(0.27f, 0.5f)]
    [InlineData(0.755f, 0.75f)]
    [InlineData(0.8f, 1)]
    public void AnyShareIsRoundedToOneOfTheButtons(float wanted, float chosen)
    {
        match.gameplay.playerInput!.share.SetPercent(wanted);
        Assert.Equal(chosen, percent);
    }

    [Fact]
    public void BuildingWithoutUpgradeFlagHasNoMenu()
    {
        match.points[Home].DisableAllowFlags(PointInfo.AllowType.ShowUpgradeMenu);
        match.Click(Home);
        match.Click(Home, button: 1);
        Assert.False(match.isMenuOpen);
    }

    [Fact]
    public void TheMenuClosesWithTheLossOfTheBuilding()
    {
        OpenMenu();
        match.points[Home].SetOwner(match.battle.players.players[1]);
        Assert.False(match.isMenuOpen);
    }

    [Fact]
    public void MenuConvertsBuildingOnlyIfAffordable()
    {
        var home = match.points[Home];
        home.garrison.value = 18;
        OpenMenu();
        match.driver.Click("Forge"); // costs 20
        Assert.False(home.upgradeData.upgrading);
        match.driver.Click("Tower");
        Assert.True(home.upgradeData.upgrading);
        Assert.InRange(home.garrison.value, 3, 6); // it cost 15, and some units have been produced since
        match.driver.Run(10);
        Assert.Equal(PointInfo.Type.Tower, home.type);
        OpenMenu();
        Assert.Contains("\"Village\"", match.driver.Dump()); // the way to turn it back
    }

    [Fact]
    public void TheMenuTellsHowFarABuildingCanGrowAndWhatTheNextLevelGains()
    {
        match.points[Home].baseModule.SetLevel(3);
        match.points[Home].garrison.value = 40;
        OpenMenu();
        Assert.All(["Level 4 of 4", "Beds for 60 soldiers", "75/min", "+17"], text => Assert.Contains($"\"{text}\"", match.driver.Dump()));
        match.points[Home].baseModule.SetLevel(4);
        match.driver.Run();
        Assert.All(["Level 4 of 4", "The highest level", "92/min"], text => Assert.Contains($"\"{text}\"", match.driver.Dump()));
        Assert.DoesNotContain("\"+", match.driver.Dump());
    }

    [Fact]
    public void ForgeMenuShowsUpgradeGainsEvenIfUnaffordable()
    {
        OpenMenu();
        match.points[Home].baseModule.SetBuildingInfo(match.me.buildings.Find(PointInfo.Type.Smithy, 1));
        match.points[Home].garrison.value = 5;
        match.driver.Run();
        Assert.All(["Beds for 25 soldiers", "Same weapons, more beds, some morale"],
            text => Assert.Contains($"\"{text}\"", match.driver.Dump()));
    }

    [Theory]
    [InlineData(20, 10, null)]
    [InlineData(20, 25, "Now 45 of 60/min: many beds are taken")]
    [InlineData(30, 32, "Now 30 of 60/min: many beds are taken")]
    [InlineData(40, 10, "No recruits: this village is full")]
    [InlineData(20, 80, "No recruits: all beds are taken")]
    public void VillageMenuShowsRecruitingRateAndWhyItIsReduced(int atHome, int elsewhere, string? text)
    {
        OpenMenu();
        foreach (var (index, count) in new[] { atHome, elsewhere, 0 }.Index())
        {
            match.points[index].baseModule.SetBuildingInfo(match.me.buildings.Find(PointInfo.Type.House, index == 2 ? 1 : 2));
            match.points[index].garrison.value = count;
        }
        match.points[2].SetOwner(match.battle.players.neutral);
        match.me.army.RecalculateUnitsMaxCount();
        match.driver.Run(0.1f);
        var seen = match.driver.Dump();
        Assert.Contains("\"60/min\"", seen);
        if (text != null) Assert.Contains($"\"{text}\"", seen);
        else Assert.DoesNotContain("\"Now ", seen);
    }

    /// <summary>A burrow usually has no menu. Here, it can be turned into a village.</summary>
    [Fact]
    public void BurrowMenuShowsNoRecruitingRate()
    {
        var burrow = match.me.buildings.GetBuildingInfo(PointInfo.Type.Cave, 1)!.parameters!;
        OpenMenu();
        Assert.Contains("/min\"", match.driver.Dump());
        burrow.upgrades = [match.points[Home].parameters];
        try
        {
            match.points[Home].baseModule.SetBuildingInfo(match.me.buildings.Find(PointInfo.Type.Cave, 1));
            match.driver.Run();
            Assert.Contains("\"110\"", match.driver.Dump()); // its defence
            Assert.DoesNotContain("/min\"", match.driver.Dump());
        }
        finally
        {
            burrow.upgrades = null;
        }
    }

    [Fact]
    public void TheMenuSaysWhatTheMatchForbids()
    {
        match.points[Home].garrison.value = 40;
        match.battle.AddFlags(BattleFlags.NoConvertToTower);
        OpenMenu();
        Assert.Contains("Can't be built here", match.driver.Dump());
        match.driver.Click("Tower");
        Assert.False(match.points[Home].upgradeData.upgrading);
    }

    [Fact]
    public void MenuShowsNoBuilderWarningIfNothingCanBeBuilt()
    {
        var warning = Localization.Get("Building|BuildersAtRisk");
        match.battle.AddFlags(BattleFlags.NoConvertToTower | BattleFlags.NoConvertToSmithy);
        OpenMenu();
        Assert.Contains(warning, match.driver.Dump());
        match.points[Home].baseModule.SetLevel(4);
        match.driver.Run();
        Assert.DoesNotContain(warning, match.driver.Dump());
    }

    [Fact]
    public void MenuRespectsMaxCountOfBuildingType()
    {
        var tower = match.me.buildings.GetBuildingInfo(PointInfo.Type.Tower, 1)!.parameters!;
        var usual = tower.maxCount;
        try
        {
            tower.maxCount = 0;
            match.points[Home].garrison.value = 40;
            OpenMenu();
            Assert.Contains("You have enough of these", match.driver.Dump());
            match.driver.Click("Tower");
            Assert.False(match.points[Home].upgradeData.upgrading);
        }
        finally
        {
            tower.maxCount = usual;
        }
    }

    [Theory]
    [InlineData(PadButton.None)]
    [InlineData(PadButton.East)]
    [InlineData(PadButton.Start)]
    public void TheBackKeyClosesTheMenuOfTheBuildingAndThenOpensThatOfTheMatch(PadButton button)
    {
        OpenMenu();
        GoBack();
        Assert.False(match.isMenuOpen || WindowSystem.IsOpen<PopupMenuScreen>());
        GoBack();
        Assert.True(WindowSystem.IsOpen<PopupMenuScreen>());
        Assert.Equal(Battle.Status.Paused, match.battle.status);

        void GoBack()
        {
            if (button == PadButton.None) match.driver.Key(Key.Escape);
            else match.driver.PressPad(button);
        }
    }

    /// <summary>On a big screen, players have a key or a gamepad button for the menu.</summary>
    [Theory]
    [InlineData(FormFactor.Phone, true)]
    [InlineData(FormFactor.Desktop, false)]
    public void PauseButtonIsShownOnlyOnPhones(FormFactor formFactor, bool isShown)
    {
        var usual = Platform.FormFactor;
        try
        {
            Platform.FormFactor = formFactor;
            var match = new PlayedMatch();
            Assert.Equal(isShown, match.driver.Dump().Contains("icon/pause"));
            if (!isShown) return;
            match.driver.Click("icon/pause");
            Assert.True(WindowSystem.IsOpen<PopupMenuScreen>());
            Assert.Equal(Battle.Status.Paused, match.battle.status);
        }
        finally
        {
            Platform.FormFactor = usual;
        }
    }

    /// <summary>The labels of buildings keep the size of the interface while the map gets smaller.</summary>
    [Fact]
    public void EvenALargeInterfaceCoversNoSignOfABuilding()
    {
        var driver = new Driver(interfaceScale: InterfaceSize.all[^1].scale);
        VL2.Gallery.Scene.Find("battle/countdown")!.Open(driver.stage, GameContent.Load());
        driver.Run(7);
        var gameplay = WindowSystem.Find<GameplayScreen>()!.gameplay;
        var lowest = gameplay.points.Max(point => gameplay.camera.WorldToScreen(point.info.position).y);
        Assert.InRange(lowest + GameplayHUDComponent.Height, 0, gameplay.size.y - gameplay.camera.covered);
    }

    /// <summary>At the edges of such a wide screen, players wouldn't see the panels while they look at the map.</summary>
    [Fact]
    public void PanelsStayInMiddleThirdOfUltrawideScreen()
    {
        match.driver.Resize(3840, 720, 1);
        match.driver.Settle();
        var hud = match.gameplay.hud!;
        var boards = hud.FindAllInChildren<WoodenPanelComponent>().Where(board => board is { isActiveInTree: true, isVisible: true })
            .Append<WindowComponent>(hud.FindAllInChildren<ButtonComponent>().Single(button => button.meaning == "Sign|Strength")).ToList();
        Assert.Equal(4, boards.Count);
        Assert.All(boards, board => Assert.True(board.placeOnStage is { xMin: >= 1280, xMax: <= 2560 }, $"{board.placeOnStage}"));
    }

    private void OpenMenu()
    {
        match.Click(Home);
        match.Click(Home, button: 1);
        Assert.True(match.isMenuOpen);
    }
}
