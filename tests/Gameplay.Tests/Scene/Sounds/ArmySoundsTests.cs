using KX.Content;
using Stage.Sounds;
using VL2.Gameplay;

namespace Gameplay.Tests.Scene.Sounds;

public sealed class ArmySoundsTests : IDisposable
{
    private readonly PlayedMatch match = new();
    private readonly List<string> heard = [];

    public ArmySoundsTests() => Sound.Played += Hear;

    private Player enemy => match.battle.players.players[1];

    public void Dispose() => Sound.Played -= Hear;

    [Fact]
    public void ArmiesAreHeardOnTheirWayAndWhenTheyComeToFriends()
    {
        match.points[0].garrison.value = 30;
        match.me.MoveUnits([match.points[0]], match.points[1], 1);
        match.driver.Run(20);
        Assert.Contains("march/steps", heard);
        Assert.Single(heard, "march/welcome");
        Assert.DoesNotContain("march/threat", heard);
    }

    [Fact]
    public void AHornWarnsOnceOfManyEnemies()
    {
        match.points[6].SetOwner(enemy);
        match.points[6].garrison.value = 40;
        enemy.MoveUnits([match.points[6]], match.points[0], 1);
        match.driver.Run(8);
        Assert.Single(heard, "march/threat");
    }

    [Fact]
    public void WhatOthersTakeIsHeardFarAway()
    {
        match.points[7].capture.Catch(enemy);
        Assert.Equal(["match/enemy-takes"], heard);
    }

    private void Hear(SoundId sound, Placing placing) => heard.Add(sound.ToString());
}
