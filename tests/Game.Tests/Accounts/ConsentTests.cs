using VL2.Accounts;
using VL2.Managers;

namespace Game.Tests.Accounts;

public sealed class ConsentTests : StartTest
{
    [Theory]
    [InlineData(false, null)]
    [InlineData(true, null)]
    [InlineData(true, false)]
    [InlineData(true, true)]
    public void WithoutAYesTheGameTellsNothing(bool isAsked, bool? answer)
    {
        server.wantsStatistics = isAsked;
        Start();
        WaitForMenu();
        driver.Run(1);
        if (answer is { } given) ConsentManager.instance.isGiven = given;
        AnalyticsManager.SendEvent("before_the_end");
        if (answer == true) driver.WaitUntil(() => Upload("before_the_end"));
        else Assert.False(WaitAMoment("before_the_end"));

        ConsentManager.instance.isGiven = false;
        AnalyticsManager.SendEvent("after_the_end");
        Assert.False(WaitAMoment("after_the_end"));
    }

    /// <summary>Files are written and sent on other threads.</summary>
    private bool WaitAMoment(string name)
    {
        for (var i = 0; i < 5 && !Upload(name); i++) Thread.Sleep(20);
        return Upload(name);
    }

    /// <returns>Whether the game has told it, by whatever way.</returns>
    private bool Upload(string name)
    {
        AnalyticsManager.instance.UpdateTick(60);
        return server.heard.Any(text => text.Contains(name));
    }
}
