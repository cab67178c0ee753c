using KX;
using VL2.Profiles;
using VL2.ServerApi;

namespace Game.Tests.Profiles;

public class CountdownTests
{
    [Fact]
    public void ServerIsAskedOnceAfterCountdownEnds()
    {
        var time = new Countdown(0, 2.5, -1);
        Assert.Equal([false, false, false, false, true, false], Enumerable.Range(0, 6).Select(_ => time.Tick(0.9f)));
        Assert.Equal(0, time.GetSeconds(2.5));
    }

    /// <summary>The server may have been unreachable just when the time ran out.</summary>
    [Fact]
    public void ServerIsAskedAgainAfterFiveSecondsThenEachMinute()
    {
        var time = new Countdown(10);
        Assert.Equal([12, 17, 77, 137], Enumerable.Range(1, 150).Where(_ => time.Tick(1)));
    }

    [Fact]
    public void CountdownThatStartsExpiredDoesntAskServer()
    {
        var time = new Countdown(0, -1);
        Assert.False(time.Tick(100));
    }

    /// <summary>Windows aren't notified when a remaining time gets shorter, but still show it through the object they have.</summary>
    [Fact]
    public void CountdownUsesTimeFromLatestResponse()
    {
        var player = new ProfileChallenges();
        player.SetInfo(Make(1000));
        var shown = player.items[0];
        player.UpdateTick(600);
        Assert.False(player.SetInfo(Make(400)));
        Assert.Equal(400, player.GetSeconds(shown));
        player.SetInfo(null);
        Assert.Equal(0, player.GetSeconds(shown));

        static ChallengesTO Make(int seconds) => new() { items = [new() { id = 5, seasonId = 2, sec = seconds }] };
    }

    [Fact]
    public void EventGoodsCountDownBetweenResponses()
    {
        var player = new ProfileChallenges();
        var goods = new ProductTO { id = 7, endSeconds = 1000 };
        ((ISetInfo<ChallengesResponseTO.ChallengeItemTO[]>)player).SetInfo([new() { goods = [goods] }]);
        Assert.False(player.UpdateTick(600));
        Assert.Equal(400, player.GetSeconds(goods));
        Assert.True(player.UpdateTick(600));
    }
}
