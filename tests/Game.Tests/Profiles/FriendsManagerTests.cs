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
    public void ManyFriendNewsCauseOnlyOneMoreRequest()
    {
        FriendsManager.instance.InitializeAfterAuth(null);
        driver.Run(1);
        var (lists, answered, answer) = (0, 0, new TaskCompletionSource());
        FriendsManager.onChanged += () => lists++;
        server.silence = answer.Task;
        for (var i = 0; i < 1000; i++) FriendsManager.Refresh(() => answered = lists);
        driver.Run(1);
        answer.SetResult();
        driver.WaitUntil(() => lists > 1);
        driver.Run(1);
        Assert.Equal((2, 2), (lists, answered)); // the first answer may be older than the last news
    }

    [Fact]
    public void OnlineStateIsBusyDuringMatchSearch()
    {
        var (manager, sent) = (MatchConnectionManager.instance, new List<OnlineState>());
        accept = client =>
        {
            server.Accept(client);
            var handler = client.onMessage!;
            client.onMessage = message =>
            {
                if (message.func == MessageName.SetState) sent.Add((OnlineState)JSON.Deserialize<ChatSetState>(message.msg)!.state);
                handler(message);
            };
        };
        Coroutines.Run(manager.InitializeAfterAuth(null), manager);
        Run();
        var match = manager.server.BeginMatch();
        Run();
        match.Leave();
        Run();
        Assert.Equal([OnlineState.OnlineAndBusy, OnlineState.Online], sent);

        void Run()
        {
            for (var i = 0; i < 20; i++)
            {
                manager.server.Update(battleTick: null);
                FriendsManager.instance.UpdateTick(0.05f);
                driver.Run(0.05f);
            }
        }
    }
}
