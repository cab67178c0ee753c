using KX.Content;
using Stage.Sounds;
using VL2.Gameplay;

namespace Gameplay.Tests.Scene.Sounds;

public sealed class ArmySoundsTests : IDisposable
{
    private readonly PlayedMatch match = new();
    private readonly List<string> heard = [];

    public ArmySoundsTests() => Sound.Played += RecordSound;

    private Player enemy => match.battle.players.players[1];

    public void Dispose() => Sound.Played -= RecordSound;

    [Fact]
    public void MarchingAndArrivingArmiesAreHeard()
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
    public void HornWarnsOfAttackOnDecidingBuilding()
    {
        var village = PlayedMatch.On("maps/north/toy-village");
        var enemy = village.battle.players.players.First(player => player != village.me);
        var castle = village.points.Find(point => point.endsMatchOnCapture)!;
        castle.garrison.value = 5;
        var home = village.points.Find(point => point.owner == enemy)!;
        home.garrison.value = 60;
        enemy.MoveUnits([home], castle, 1);
        village.driver.Run(1);
        Assert.Single(heard, "march/threat");
    }

    [Fact]
    public void EnemyCaptureIsHeardFromAnyDistance()
    {
        match.points[7].capture.Catch(enemy);
        Assert.Equal(["match/enemy-takes"], heard);
    }

    [Fact]
    public void VictoryMusicStartsWhenLastBuildingFalls()
    {
        foreach (var point in match.points.Where(point => point.owner == enemy)) point.capture.Catch(match.me);
        match.driver.Run(0.2f);
        Assert.Single(heard, "music/victory");
        match.driver.Run(5);
        Assert.Single(heard, sound => sound.StartsWith("music/"));
        Assert.DoesNotContain("match/beaten", heard);
    }

    [Fact]
    public void DefeatOfOtherPlayerIsHeard()
    {
        var others = new PlayedMatch("battle/intro/four");
        others.battle.players.players[2].Surrender();
        others.driver.Run(0.5f);
        Assert.Single(heard, "match/beaten");
        Assert.DoesNotContain(heard, sound => sound.StartsWith("music/"));
    }

    private void RecordSound(SoundId sound, SoundPlace soundPlace) => heard.Add(sound.ToString());
}
