using Stage.Windows.Components;
using VL2.Managers;

namespace Gameplay.Tests.HUD;

public class TipsTests
{
    private const int Home = 0, Forge = 5;

    private readonly PlayedMatch match = new();

    [Fact]
    public void ANewForgeTellsWhatItDoesForTheArmy()
    {
        match.points[Forge].SetOwner(match.me);
        Assert.Equal([], SeenAfter(0.8f));
        Assert.Equal(["100%", "100%"], SeenAfter(0.5f));
        Assert.Equal(["110%", "110%"], SeenAfter(1.2f)); // now it is counted
        Assert.Equal([], SeenAfter(2));
    }

    /// <summary>Over its roof stands a tower with its number.</summary>
    [Theory]
    [InlineData(1)]
    [InlineData(1.6f)]
    public void WhatAForgeSaysLiesBesideItWhereThereIsNoRoomOverTheRoof(float interfaceScale)
    {
        match.driver.Resize(1280, 720, interfaceScale);
        match.points[Forge].SetOwner(match.me);
        match.driver.Run(2);
        var board = match.gameplay.FindAllDown<PanelComponent>().Single(board => board is { isActiveInTree: true, isVisible: true });
        Assert.False(board.placeOnStage.Contains(match.At(Forge)));
    }

    [Fact]
    public void ALostForgeSaysNothingMore()
    {
        match.points[Forge].SetOwner(match.me);
        Assert.NotEmpty(SeenAfter(1.5f));
        match.points[Forge].SetOwner(match.battle.players.players[1]);
        Assert.Equal([], SeenAfter(0.1f));
        Assert.Equal([], SeenAfter(1.5f));
    }

    [Fact]
    public void BuildersTellHowManySoldiersTheyTook()
    {
        match.points[Home].garrison.value = 40;
        match.me.UpgradeBuildings([match.points[Home]], InputAction.UpgradeToNextLevel);
        Assert.Equal(["–20"], SeenAfter(1.5f));
    }

    [Fact]
    public void WhoDoesNotWantThemSeesNone()
    {
        UsersManager.instance.settings.drawTipsVillages = false;
        match.points[Forge].SetOwner(match.me);
        var seen = SeenAfter(1.5f);
        UsersManager.instance.settings.drawTipsVillages = true;
        Assert.Equal([], seen);
    }

    private string[] SeenAfter(float seconds)
    {
        match.driver.Run(seconds);
        return [.. match.gameplay.FindAllDown<TextComponent>().Where(text => text.isActiveInTree).Select(text => text.text)];
    }
}
