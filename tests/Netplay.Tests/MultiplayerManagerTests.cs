using VL2.Managers.Multiplayer;
using VL2.ServerApi;

namespace Netplay.Tests;

public sealed class MultiplayerManagerTests
{
    private readonly TalkingServer server = new();
    private readonly MultiplayerManager manager;
    private int losses;

    public MultiplayerManagerTests()
    {
        manager = server.manager;
        manager.onDisconnectFromServer = () => losses++;
    }

    [Theory]
    [InlineData("onNotifyGame", "95930")]
    [InlineData("onNotifyGame", "zz")]
    [InlineData("onNotifyGame", "9593d30000000000000029cc01cd0000cc02cd0007a144c0")]
    [InlineData("onPing", "[1]")]
    [InlineData("onPing", "[1,\"2\"]")]
    [InlineData("Match.onReady", "{\"connectedPlayers\":[null]}")]
    [InlineData("Match.onReady", "{\"mapId\":1")]
    [InlineData("onSyncFail", "3")]
    [InlineData("onBattleDrop", "")]
    [InlineData("Dance", "{}")]
    public void WhatNobodyUnderstandsIsPassedOver(string name, string text)
    {
        var matches = new List<Matching.Result>();
        manager.onReady = matches.Add;
        manager.onNotifyGame = _ => Assert.Fail("That was no command");
        server.Say(name, text);
        server.Say("Match.onReady", "{\"mapId\":7,\"connectedPlayers\":null}");
        manager.Update();
        Assert.Equal((7, 0), (Assert.Single(matches).mapId, losses));
        Assert.Empty(matches[0].connectedPlayers);
    }

    [Fact]
    public void AMatchThatCannotBeMadeIsLeft()
    {
        var preparation = new MatchPreparation(manager, new(), (match, _) => throw new InvalidDataException($"There is no map {match.mapId}"));
        preparation.Search(new("here", 0, "ticket"));
        server.Say("Match.onReady", "{\"mapId\":7}");
        preparation.Update(0.1f);
        Assert.Equal((MatchPreparation.State.Left, false), (preparation.state, manager.IsConnected()));
    }

    /// <summary>It would send away the client that has taken its place, which would come back as well, and so on.</summary>
    [Fact]
    public void WhoIsSentAwayDoesNotComeBack()
    {
        var farewells = 0;
        manager.onSentAway = () => farewells++;
        server.Say("Disconnected");
        server.client.Close();
        server.Run(1000);
        Assert.Equal((1, 0, false), (farewells, losses, manager.IsConnected()));
    }

    [Theory]
    [InlineData(0)]
    [InlineData(40)]
    [InlineData(null)]
    public void ASilentServerIsLostWithinTenSeconds(int? battleTick)
    {
        server.isSilent = true;
        server.Run(5000, battleTick);
        Assert.Equal(0, losses);
        server.Run(4500, battleTick);
        Assert.Equal((1, false), (losses, manager.IsConnected()));
    }

    /// <summary>To load a match can take long, and meanwhile nobody looks at what has come.</summary>
    [Fact]
    public void AServerThatWasNotHeardIsNotLost()
    {
        server.Run(1200);
        server.now += 20_000;
        server.Run(20_000);
        server.Run(20_000, battleTick: null);
        Assert.Equal(0, losses);
    }

    [Fact]
    public void EachNewLineBringsTheTimeAndNothingOfTheOldOne()
    {
        server.Run(100);
        server.Say("onVictory");
        manager.onVictory = _ => Assert.Fail("That was said on the old line");
        server.heard.Clear();
        server.Connect();
        server.Run(3000, battleTick: null);
        Assert.Equal(["Connect", "Ping"], server.heard.Select(message => message.func));
    }

    [Fact]
    public void OneQuestionForTheCommandsOfAMatchHasOneAnswer()
    {
        var answers = new List<string?>();
        manager.onSyncComplete = answers.Add;
        server.Say("onSyncComplete", "{\"error\":\"too late\"}");
        server.Say("onSyncComplete");
        manager.Update();
        Assert.Equal(["too late"], answers);
    }

    [Fact]
    public void OnlyLargerStepsOfLoadingAreToldAtOnce()
    {
        Load((0, 0, false), (100, 0.28f, false), (200, 0.3f, false), (300, 0.35f, false), (790, 0.36f, false), (800, 0.37f, false), (810, 0.2f, true));
        var told = server.heard.Where(message => message.func == MessageName.SetProgress);
        Assert.Equal([0, 0.28f, 0.35f, 0.37f, 0.2f], told.Select(message => JSON.Deserialize<SetProgressData>(message.msg)!.value));

        void Load(params (long time, float value, bool completed)[] steps)
        {
            var start = server.now;
            foreach (var (time, value, completed) in steps)
            {
                server.now = start + time;
                manager.SetProgress(value, completed);
            }
        }
    }
}
