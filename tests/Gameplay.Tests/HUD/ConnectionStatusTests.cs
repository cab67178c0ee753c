using Game.Tests;
using Stage.Input;
using Stage.Scene;
using VL2.Gameplay;
using VL2.Gameplay.Host;

namespace Gameplay.Tests.HUD;

/// <summary>Tests for what the player sees of the other players' connections, and of their own.</summary>
public class ConnectionStatusTests
{
    [Fact]
    public void DisconnectedPlayerIsAnnouncedOnceWithCountdown()
    {
        var match = new PlayedMatch("battle/others");
        var other = match.battle.players.players[1];
        match.driver.Run(5); // the messages of the scene itself have disappeared
        Assert.False(Shows(match, "Wanda has got lost, but may still find the way back"));

        other.status.hasBeenDisconnected = true;
        match.driver.Run(3.5f);
        Assert.True(Shows(match, "Wanda has got lost, but may still find the way back") && Counts(match, "56"));
        match.driver.Run(3);
        Assert.False(Shows(match, "Wanda has got lost, but may still find the way back"));

        other.status.hasBeenDisconnected = false;
        match.driver.Run(0.5f);
        Assert.True(Shows(match, "Wanda is back") && !Counts(match, "53"));
    }

    [Fact]
    public void ShortDisconnectionIsNotAnnounced()
    {
        var match = new PlayedMatch("battle/others");
        var other = match.battle.players.players[1];
        foreach (var isLost in new[] { true, false })
        {
            other.status.hasBeenDisconnected = isLost;
            match.driver.Run(1.5f);
            Assert.False(Shows(match, "Wanda has got lost, but may still find the way back") || Shows(match, "Wanda is back") || Counts(match, "58"));
        }
    }

    [Fact]
    public void EliminatedPlayerIsAnnouncedWithRemainingCount()
    {
        var match = PlayedMatch.On("maps/frozen-ring");
        var beaten = match.battle.players.players[1];
        foreach (var point in match.points.FindAll(point => point.owner == beaten)) point.SetOwner(match.me);
        match.driver.Run(1);
        Assert.True(beaten.values.dead && Shows(match, $"{beaten.GetName()} is out. Still fighting: 3"));
    }

    [Fact]
    public void LostConnectionStopsMatchAndOrdersButNotMenu()
    {
        using var log = new CapturedLog();
        var match = new PlayedMatch("battle/offline");
        var tick = match.battle.tick;
        match.driver.Run(1);
        Assert.Equal(tick, match.battle.tick);
        Assert.True(Shows(match, "We have lost the server, and are looking for the way back."));
        match.Click(0);
        Assert.Empty(match.selected);
        match.driver.Key(Key.Escape);
        Assert.True(Shows(match, "Continue"));

        match.driver.Click("Continue");
        match.battle.host.server = new ReachableMatchServer();
        match.battle.session.RestoreSession(false);
        match.driver.Run(1);
        match.Click(0);
        Assert.Equal([0], match.selected);
        Assert.False(Shows(match, "We have lost the server, and are looking for the way back."));
        var told = log.texts.Where(text => text.StartsWith("[Analytics] game_on")).ToArray();
        Assert.Equal(
            ["[Analytics] game_ondisconnect status=Started offline=False", "[Analytics] game_onreconnect status=Started offline=False"], told);
    }

    [Fact]
    public void PlayerIsCalledBackWhenWindowLosesFocus()
    {
        var match = new PlayedMatch("battle/others");
        match.gameplay.OnFocusChanged(false);
        match.driver.Run(1);
        Assert.True(Shows(match, "The battle goes on. Come back, they need you!"));
    }

    private static bool Shows(PlayedMatch match, string text) => match.driver.Dump().Contains($"\"{text}\"");

    private static bool Counts(PlayedMatch match, string seconds)
        => match.gameplay.hud!.FindAllInChildren<Label>().Any(label => label.isActiveInTree && label.text == seconds);

    private sealed class ReachableMatchServer : IMatchServer
    {
        void IMatchServer.MatchReconnect(long lastTick, Action<string?> onComplete) => onComplete(null);
    }
}
