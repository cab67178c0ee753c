using VL2.Gameplay.Scene.Effects;
using VL2.Managers;

namespace Gameplay.Tests.Modules;

public sealed class ZonesTests
{
    private PlayedMatch match = new();

    public ZonesTests() => UsersManager.instance.settings.drawTerritories = false; // whatever was shown before

    /// <summary>Two buildings of the player lie side by side; the opponent has one far from both.</summary>
    [Fact]
    public void NeighboursOfOneOwnerShareABorderThatFollowsTheirOwners()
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

    /// <summary>How many borders there are once the buildings have changed and the old ones have faded.</summary>
    private int CountBorders()
    {
        match.driver.Run(1.3f);
        return match.gameplay.FindAllDown<BorderVisualizerComponent>().Count();
    }
}
