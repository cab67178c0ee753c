/*
 * Checks how players' commands are stamped, executed, recorded, replayed and refused. A local
 * match executes a command at once, while a multiplayer match waits for the tick in its header.
 * Emotions serve as the simplest command, since lastEmotion and a statistic show whether one was
 * executed. Where a whole match matters, the tests compare states with FindDifference, which
 * returns null when they are equal.
 */
using VL2.Database;
using VL2.Gameplay;
using VL2.Gameplay.Host;
using VL2.Gameplay.Scripts;
using VL2.Managers.Multiplayer;
using static VL2.Managers.Multiplayer.NetworkGroup;

namespace Simulation.Tests.Battles;

public class CommandTests
{
    /// <summary>
    /// The sender in a command's header is the index of a player, or the special value for the
    /// server.
    /// </summary>
    private const byte First = 0, Second = 1, Server = RPCHeader.Server;

    [Fact]
    public void LocalMatchExecutesAndRecordsCommandsAtOnce()
    {
        var battle = Load(isMultiplayer: false);
        battle.AdvanceTick();
        battle.players.players[Second].SendEmotion(3);
        battle.players.players[First].SendEmotion(2);
        Assert.Equal([2, 3], battle.players.players.Select(player => player.values.lastEmotion));
        // A header holds the tick, the sender and a running number. The number is shared by the
        // players: the second player's command came first and has 0, the next has 1.
        Assert.Equal([new(1, Second, 0), new(1, First, 1)], battle.network.playedCommands.Select(command => command.header));
        battle.AdvanceTick();
        // Emotions are counted from 0 but their statistics from 1, so emotion 2 appears under
        // Emotion3.
        Assert.Equal(1, battle.players.players[First].stats.Get(PlayerStatistic.Key.Emotion3));
    }

    /// <summary>For computer players, and in older matches, the hero's emotions are unknown.</summary>
    [Theory]
    [InlineData(new int[0], 2)]
    [InlineData(new[] { 13, 0, 12 }, 2)]
    [InlineData(new[] { 0, 11 }, 0)]
    public void PlayersSendOnlyEmotionsOfTheirHero(int[] carried, int seen)
    {
        var setup = new TestMatch().Add(-300, 0, 1, 20).Add(300, 0, 2, 20).CreateSetup();
        setup.matchingResult.connectedPlayers[First].user.hero.emotions = carried;
        // The ids are 10 to 13, so emotion 2 has the id 12. It is sent if the hero carries 12 or
        // if the list is empty; with 0 and 11 it is dropped and lastEmotion stays 0.
        var battle = new Battle(setup with { emotions = [.. Enumerable.Range(10, 4).Select(id => new EmotionInfo { clientId = id })] });
        battle.Load();
        battle.Start();
        battle.AdvanceTick();
        battle.players.players[First].SendEmotion(2);
        Assert.Equal(seen, battle.players.players[First].values.lastEmotion);
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void RollbackReplaysEachCommandOnce(bool isFromStart)
    {
        var battle = new TestMatch().Add(-300, 0, 1, 20).Add(300, 0, 2, 20).Create();
        battle.Load();
        // Given before the start, so a restore from the very beginning has to bring back this
        // command too.
        SendEmotion(0);
        battle.Start();
        battle.AdvanceTick();
        SendEmotion(1);
        // Emotion 1 has been executed already and is part of this state. Going back here must
        // replay emotion 2 alone, while HardRestore must replay all three.
        var early = battle.SaveState();
        battle.AdvanceTick();
        SendEmotion(2);
        battle.AdvanceTick();
        var late = battle.SaveState();
        if (isFromStart) battle.session.HardRestore();
        else battle.RestoreState(early);
        while (battle.tick < 3) battle.AdvanceTick();
        Assert.Null(battle.SaveState().FindDifference(late));

        void SendEmotion(int emotion) => battle.players.players[First].SendEmotion(emotion);
    }

    /// <summary>A match can be rolled back to try something else, as if the first attempt had never happened.</summary>
    [Fact]
    public void ResumeFromDiscardsLaterCommands()
    {
        var match = new TestMatch().Add(-300, 0, 1, 20).Add(300, 0, 2, 20);
        var battle = match.Load();
        battle.Run(10);
        Send(0.25f);
        var moment = battle.SaveState();
        battle.Run(10);
        Send(1);
        battle.Run(200);
        // Unlike a restore, this forgets the commands after the saved moment instead of playing
        // them again: the order for the whole garrison is gone, and the battle goes on from the
        // old tick.
        battle.network.ResumeFrom(moment);
        Assert.Equal(moment.match.value.tick, battle.tick);
        Assert.False(battle.isRestoring);
        battle.Run(20);
        Send(0.5f);
        battle.Run(10);

        var again = match.Load();
        // A fresh match that plays only the recorded commands has to end in the same state. Two
        // remain, the quarter before the moment and the half after it.
        ReplayData.Of(battle).PlayIn(again);
        Assert.Null(again.currentState.FindDifference(battle.currentState));
        Assert.Equal(2, battle.network.playedCommands.Count);

        void Send(float share) => battle.players.players[First].MoveUnits([battle.gameplay.points[0]], battle.gameplay.points[1], share);
    }

    [Fact]
    public void MultiplayerMatchExecutesCommandsInNextTick()
    {
        var battle = Load(isMultiplayer: true);
        battle.AdvanceTick();
        battle.players.players[Second].SendEmotion(3);
        battle.AdvanceTick();
        // The command was given at tick 1 and stamped with 2. This call has only brought the
        // battle to tick 2, and the one below executes what belongs to it.
        Assert.Equal(0, battle.players.players[Second].values.lastEmotion);
        battle.AdvanceTick();
        Assert.Equal(3, battle.players.players[Second].values.lastEmotion);
        Assert.Equal(new(2, Second, 0), Assert.Single(battle.network.playedCommands).header);
    }

    /// <summary>The other players have continued meanwhile, and the command must not change what they have done.</summary>
    [Fact]
    public void AfterALongFrameACommandBelongsToItsLastTick()
    {
        var clock = new ManualClock { now = 500_000 };
        var battle = new TestMatch { isMultiplayer = true, host = { clock = clock } }.Add(-300, 0, 1, 20).Add(300, 0, 2, 20).Create();
        battle.Load();
        battle.players.players[First].SendEmotion(3);
        battle.Start();
        // 33,000 ms are 1000 ticks of 33 ms, and none of them has been played when the next
        // command is given. It must get tick 999, the last one due, and not the tick after the one
        // where the battle still stands.
        clock.now += 33_000;
        battle.players.players[First].SendEmotion(3);
        battle.clock.UpdateTick();
        Assert.Equal(1000, battle.tick);
        Assert.Equal([1, 999], battle.network.playedCommands.Select(command => command.header.tick));
    }

    /// <summary>The first building belongs to the first player.</summary>
    [Theory]
    [InlineData(true, First, Players, "SendEmotion_RPC", 5, true)]
    [InlineData(true, Second, Players, "SendEmotion_RPC", 5, false)]
    [InlineData(true, First, Players, "SendEmotion_RPC", 5f, false)]
    [InlineData(true, First, Players, "SendEmotion_RPC", null, false)]
    [InlineData(true, First, Players, "SendEmotion", 5, false)]
    [InlineData(true, First, Points, "SendEmotion_RPC", 5, false)]
    [InlineData(true, First, Players, "OnPlayerDisconnected_RPC", null, false)]
    [InlineData(true, Server, Players, "OnPlayerDisconnected_RPC", null, true)]
    [InlineData(true, First, Players, "SetEnergyLevel_RPC", 50, false)]
    [InlineData(false, First, Players, "SetEnergyLevel_RPC", 50, true)]
    [InlineData(true, First, Points, "SetOwner_RPC", 1, false)]
    [InlineData(false, First, Points, "SetOwner_RPC", 1, true)]
    [InlineData(false, First, Points, "SetOwner_RPC", 9, false)]
    public void OnlyKnownCommandsFromPermittedSendersAreExecuted(bool isMultiplayer, byte sender, NetworkGroup group, string name, object? argument,
        bool isFollowed)
    {
        // The second battle gets no command but the same tick, so any difference between the two
        // states means that the command was executed.
        var (battle, other) = (Load(isMultiplayer), Load(isMultiplayer));
        // The package is passed in as if it came from another machine. Refused are a foreign
        // sender, an argument of the wrong type or none, an unknown name and a wrong group.
        // Changing energy or owners is possible only in a local match, and reporting a lost player
        // only for the server.
        battle.network.AddNetworkPackage(new(new(0, sender, 0), group, 1, name, argument == null ? [] : [argument]), isLocal: false);
        battle.AdvanceTick();
        other.AdvanceTick();
        Assert.Equal(isFollowed, battle.currentState.FindDifference(other.currentState) != null);
    }

    private static Battle Load(bool isMultiplayer)
        => new TestMatch { isMultiplayer = isMultiplayer }.Add(-300, 0, 1, 20).Add(300, 0, 2, 20).Load();
}
