using VL2.Managers.Multiplayer;
using VL2.ServerApi;

namespace Server.Tests.Battles;

public sealed class LoadingTests
{
    private static readonly SetProgressData completed = new() { value = 1, completed = true };

    /// <summary>Players who have met in a room know each other already.</summary>
    [Theory]
    [InlineData(1, BattleType.Rating, 0)]
    [InlineData(2, BattleType.Rating, 5000)]
    [InlineData(2, BattleType.Custom, 1000)]
    public void CountdownDependsOnPlayerCountAndMatchType(int peopleCount, BattleType matcher, long countdown)
    {
        var match = new TestMatch(peopleCount);
        match.result.matcher = (int)matcher;
        var loaded = match.now;
        match.Start();
        Assert.Equal(countdown, match.startTime - loaded);
    }

    /// <summary>Before the match has begun there is nothing to send to a player who reconnects.</summary>
    [Fact]
    public void AReconnectWhileLoadingReceivesTheStartOfTheMatch()
    {
        var match = new TestMatch();
        var client = match.clients[0];
        match.rules.Begin();
        client.Say(MessageName.MatchReconnect, new ReconnectTO { roomId = match.result.roomId });
        Assert.Equal("", client.Receive<SyncComplete>(MessageName.onSyncComplete).Single().error);
        match.Start();
        client.Say(MessageName.MatchReconnect, new ReconnectTO { roomId = match.result.roomId });
        Assert.Equal(match.startTime, client.Receive<LoadedTO>(MessageName.onProgressReady).Single().gameStartTime);
    }

    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void MatchIsCancelledIfAPlayerDoesNotFinishLoading(bool isConnectionLost)
    {
        var match = new TestMatch();
        match.rules.Begin();
        match.clients[0].Say(MessageName.SetProgress, completed);
        Assert.False(match.rules.isOver);
        if (isConnectionLost) match.clients[1].member.LoseConnection();
        match.Pass(isConnectionLost ? 1 : 31);
        Assert.True(match.rules.isOver);
        var last = match.clients[0].Receive<ProgressData>(MessageName.onProgressUpdate).Last();
        Assert.Equal([(1001, 1f, true), (1002, 0f, false)], last.items.Select(item => (item.userId, item.value, item.connected)));
        Assert.Empty(match.clients[0].Receive(MessageName.onProgressReady));
    }
}
