using Game.Tests.Online;
using VL2.Profiles;

namespace Game.Tests.Profiles;

public sealed class FriendsManagerTests : NewcomerTest
{
    /// <summary>Many pages follow the list, so a server could hold up the whole game by news of strangers.</summary>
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
        Assert.Equal((2, 2), (lists, heard)); // the first answer can be older than the last news
    }
}
