using Gameplay.Tests;
using KX.Content;
using Stage.Sounds;
using VL2.Gameplay;
using VL2.Managers;

namespace Game.Tests.Managers;

public sealed class AudioManagerTests : IDisposable
{
    private readonly PlayedMatch match = new();
    private readonly List<(string sound, bool isNear, int side)> heard = [];

    public AudioManagerTests()
    {
        AudioManager.listener = default;
        Sound.Played += OnPlayed;
    }

    private Player enemy => match.battle.players.players[1];

    public void Dispose() => Sound.Played -= OnPlayed;

    [Fact]
    public void OnlyOwnOrdersAreAudibleAndEnemyCapturesSoundFarAway()
    {
        enemy.MoveUnits([match.points[6]], match.points[7], 1);
        match.points[7].capture.Catch(enemy);
        Assert.Equal([("match/enemy-takes", false, 1)], heard);
        heard.Clear();

        match.me.MoveUnits([match.points[0]], match.points[1], 1);
        match.points[4].capture.Catch(match.me);
        match.points[0].capture.Catch(enemy);
        Assert.Equal(["order/arrow", "order/go", "building/caught-tower", "capture/kalimba", "building/lost-house"],
            heard.Select(play => play.sound));
        Assert.All(heard, play => Assert.True(play.isNear));
    }

    [Fact]
    public void AttacksSoundNearOnlyIfPlayerIsInvolved()
    {
        match.battle.view.OnPointAttacked(match.points[0]);
        match.battle.view.OnPointAttacked(match.points[6]);
        match.battle.view.OnPointAttacked(match.points[6], attacker: match.me);
        Assert.Equal([("building/attack", true, -1), ("building/attack", false, 1), ("building/attack", true, 1)], heard);
    }

    [Fact]
    public void SoundDirectionDependsOnCameraPosition()
    {
        match.driver.Run();
        Assert.Equal(match.gameplay.camera.center, AudioManager.listener);
        var sides = new List<float>();
        void Listen(SoundId sound, SoundPlace soundPlace) => sides.Add(soundPlace.side);
        Sound.Played += Listen;
        AudioManager.listener = new(3000, 0);
        foreach (var x in new[] { 3000, 2000, 9000 }) AudioManager.Play("building/attack", match.me, new(x, 0));
        Sound.Played -= Listen;
        Assert.Equal([0, -0.5f, 1], sides);
    }

    [Fact]
    public void ArmyPercentOfLastMatchIsRestoredWithoutSound()
    {
        UsersManager.instance.settings.armyPercentIndex = 1;
        match.driver.Run();
        Assert.Equal(0.5f, match.gameplay.playerInput!.share.percent);
        Assert.Empty(heard);
    }

    private void OnPlayed(SoundId sound, SoundPlace soundPlace)
        => heard.Add((sound.ToString(), soundPlace.distance == 0, Math.Sign(soundPlace.side)));
}
