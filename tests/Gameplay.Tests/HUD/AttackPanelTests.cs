using KX;
using Stage.Windows;
using Stage.Windows.Components;
using VL2.Gameplay;
using VL2.Gameplay.HUD;
using VL2.Gameplay.Modules.Gameplay;
using VL2.Managers;
using static VL2.Gameplay.GenericMoraleChangeSource;

namespace Gameplay.Tests.HUD;

public class AttackPanelTests
{
    private const int Home = 0, Friend = 1, Tower = 4, Forge = 5;

    private readonly PlayedMatch match = new();

    [Theory]
    [InlineData(1, "They won't stop you", "An easy win")]
    [InlineData(14, "You should win")]
    [InlineData(20, "It will be close")]
    [InlineData(30, "Too few soldiers")]
    [InlineData(60, "Far too few soldiers")]
    public void TheHeaderTellsHowAnAttackWouldEnd(int defenders, params string[] headers)
    {
        match.points[Home].garrison.value = 20;
        match.points[Forge].garrison.value = defenders;
        var seen = Plan(Forge);
        Assert.Contains(headers, header => seen.Contains($"\"{header}\""));
        Assert.Contains($"\"{defenders}\"", seen);
    }

    [Theory]
    [InlineData(3, 1, true)]
    [InlineData(3, 60, false)] // the building wouldn't fall
    [InlineData(1, 1, false)]
    public void ForecastShowsLevelLossOfCapturedBuilding(int level, int defenders, bool isTold)
    {
        match.points[Home].garrison.value = 20;
        match.points[Forge].baseModule.SetLevel(level);
        match.points[Forge].garrison.value = defenders;
        var seen = Plan(Forge);
        Assert.Equal((isTold, isTold), (seen.Contains("Once you take it"), seen.Contains("3\u00a0→\u00a02")));
    }

    [Fact]
    public void PanelStaysInPlaceWhileUnitCountChanges()
    {
        var valley = PlayedMatch.On("maps/valley/goose-green");
        valley.points[5].garrison.value = 14;
        valley.Drag(valley.At(Home), valley.At(5));
        var places = new[] { 20, 10, 5, 80 }.Select(FindPlace).ToArray();
        Assert.All(places, place => Assert.Equal((places[0].center.x, places[0].y), (place.center.x, place.y)));

        Rect FindPlace(int soldiers)
        {
            valley.points[Home].garrison.value = soldiers;
            valley.driver.Run(0.8f);
            return WindowSystem.Find<HUDScreen>()!.FindAllInChildren<PanelComponent>()
                .Single(panel => panel.isVisible && panel.parent?.GetType().Name == "AttackParametersPanelComponent").placeOnStage;
        }
    }

    [Fact]
    public void AttackStrengthListsItsSources()
    {
        match.points[3].SetOwner(match.me);
        match.points[3].baseModule.SetBuildingInfo(match.me.buildings.Find(PointInfo.Type.Smithy, 1));
        match.me.morale.SetMoraleLevel(4, Generic);
        var seen = Plan(Tower);
        Assert.All(["132%", "110%", "120%", "130%"], percent => Assert.Contains($"\"{percent}\"", seen)); // 1.1 x 1.2, and a tower's walls

        UsersManager.instance.settings.drawTipsVillagesParameterSource = false;
        seen = Plan(Forge);
        UsersManager.instance.settings.drawTipsVillagesParameterSource = true;
        Assert.Contains("\"132%\"", seen);
        Assert.DoesNotContain("\"110%\"", seen);
    }

    [Fact]
    public void HiddenGarrisonIsShownAsQuestionMark()
    {
        match.battle.SubtractFlags(BattleFlags.ShowAllClouds);
        match.points[Forge].SetOwner(match.battle.players.players[1]);
        match.points[Forge].garrison.value = 77;
        var seen = Plan(Forge);
        Assert.Contains("\"?\"", seen);
        Assert.Contains("Who knows how many are there", seen);
        Assert.DoesNotContain("77", seen);
    }

    /// <summary>In the fog, a player who plans an attack sees the building as it was when last visible.</summary>
    [Fact]
    public void TheForecastDoesntRevealOwnersInTheFog()
    {
        var foggy = new PlayedMatch("battle/fog");
        var target = foggy.points.Find(point => !foggy.gameplay.perception.IsVisible(point) && point.owner.info.isNeutral)!;
        foggy.Drag(foggy.At(Home), foggy.At(target.index));
        var before = Read();
        Assert.Contains("icon/shield", before);
        target.SetOwner(foggy.battle.players.players[1]);
        target.baseModule.SetBuildingInfo(target.owner.buildings.Find(PointInfo.Type.Tower, 3));
        Assert.Equal(before, Read());

        string Read()
        {
            foggy.driver.Run(0.8f);
            return string.Join('\n', foggy.driver.Dump().Split('\n').Where(line => line.Contains('%') || line.Contains("image")));
        }
    }

    [Fact]
    public void ForecastIsHiddenForOwnTargetsAndQuickOrders()
    {
        Assert.DoesNotContain("image icon/shield", Plan(Friend));
        match.driver.Release(match.At(Friend));
        Assert.DoesNotContain("image icon/shield", Plan(Forge, seconds: 0.2f));
    }

    /// <summary>The forecast of an attack, after the pointer has rested over the target.</summary>
    private string Plan(int target, float seconds = 0.8f)
    {
        match.Drag(match.At(Home), match.At(target));
        match.driver.Run(seconds);
        return match.driver.Dump();
    }
}
