using Game.Tests.Online;
using KX;
using VL2.Managers.Multiplayer;
using VL2.Online;
using VL2.Profiles;
using VL2.ServerApi;

namespace Game.Tests.Profiles;

public sealed class FriendsManagerTests : NewcomerTest
{
    /// <summary>Many pages depend on the list, so a server could block the whole game with news about strangers.</summary>
    [Fact]
    public void HoweverMuchHappensMeanwhileTheListIsFetchedOnlyOnceMore()
    {
        FriendsManager.instance.InitializeAfterAuth(null);
        driver.Run(1);
        var (lists, heard, answer) = (0, 0, new TaskCompletionSource());
        FriendsManager.onChanged += () => lists++;
        server.silence = answer.Task;
        for (var i = 0; i < 1000; i++) FriendsManager.Refresh(() => heard = lists);
        driver.Run(1);
        answer.SetResult();
        driver.WaitUntil(() => lists > 1);
        driver.Run(1);
        Assert.Equal((2, 2), (lists, heard)); // the first answer may be older than the last news
    }

    [Fact]
    public void WhoLooksForAMatchIsBusyForTheirFriends()
    {
        var (line, told) = (MatchConnectionManager.instance, new List<OnlineState>());
        accept = client =>
        {
            server.Accept(client);
            var hear = client.onMessage!;
            client.onMessage = message =>
            {
                if (message.func == MessageName.SetState) told.Add((OnlineState)JSON.Deserialize<ChatSetState>(message.msg)!.state);
                hear(message);
            };
        };
        Coroutines.Run(line.InitializeAfterAuth(null), line);
        Run();
        var match = line.server.BeginMatch();
        Run();
        match.Leave();
        Run();
        Assert.Equal([OnlineState.OnlineAndBusy, OnlineState.Online], told);

        void Run()
        {
            for (var i = 0; i < 20; i++)
            {
                line.server.Update(battleTick: null);
                FriendsManager.instance.UpdateTick(0.05f);
                driver.Run(0.05f);
            }
        }
    }
}
