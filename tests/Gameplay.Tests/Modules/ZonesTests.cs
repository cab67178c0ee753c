using VL2.Gameplay.Scene.Effects;
using VL2.Managers;

namespace Gameplay.Tests.Modules;

public sealed class ZonesTests
{
    private PlayedMatch match = new();

    public ZonesTests() => UsersManager.instance.settings.drawTerritories = false; // earlier tests can have changed this setting

    /// <summary>Two buildings of the player are next to each other. The opponent has one that is far from both.</summary>
    [Fact]
    public void NeighbouringBuildingsOfOneOwnerShareBorder()
    {
        foreach (var point in match.points) point.SetOwner(match.battle.players.neutral);
        foreach (var point in new[] { 0, 1 }) match.points[point].SetOwner(match.me);
        match.points[^1].SetOwner(match.battle.players.players[1]);
        Assert.Equal(0, CountBorders());

        UsersManager.instance.settings.drawTerritories = true;
        Assert.Equal(2, CountBorders());

        match.points[1].SetOwner(match.battle.players.neutral);
        match.points[^1].SetOwner(match.battle.players.neutral);
        Assert.Equal(1, CountBorders());

        UsersManager.instance.settings.drawTerritories = false;
        Assert.Equal(0, CountBorders());
    }

    [Fact]
    public void ABorderInTheDarkStaysWhereThePlayerHasSeenItLast()
    {
        match = new("battle/fog");
        var enemy = match.battle.players.players[1];
        UsersManager.instance.settings.drawTerritories = true;
        var known = CountBorders();
        foreach (var point in match.points.FindAll(point => point.owner == enemy)) point.SetOwner(match.battle.players.neutral);
        Assert.Equal(known, CountBorders());
        match.points.ForEach(point => point.SetOwner(match.me));
        Assert.Equal(1, CountBorders());
    }

    /// <summary>Counts the borders after the buildings have changed and the old borders have faded out.</summary>
    private int CountBorders()
    {
        match.driver.Run(1.3f);
        return match.gameplay.FindAllInChildren<BorderVisualizerComponent>().Count();
    }
}
