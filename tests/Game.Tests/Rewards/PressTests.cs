using Game.Tests.Online;
using KX.Engine;
using Stage.Windows;
using Stage.Windows.Components;
using Stage.Windows.Layout;
using VL2.Profiles;
using VL2.Rewards;
using VL2.ServerApi;

namespace Game.Tests.Rewards;

/// <summary>A button that gives gold, at the real server.</summary>
public sealed class PressTests : NewcomerTest
{
    /// <summary>Seconds to the server and back.</summary>
    private const float Way = 0.1f;

    [Fact]
    public void IsOneCallAfterWhichTheFirstCoinFliesAtOnce()
    {
        var calls = new List<string>();
        var answer = new TaskCompletionSource();
        var (gold, page) = (player.resources.gold, WindowSystem.Show<Page>()!);
        driver.Run(1);
        server.silence = answer.Task;
        server.interrupt = path =>
        {
            calls.Add(path);
            return null;
        };
        driver.Click("Take");
        var press = Frame.RealTime;
        driver.Run(Way);
        answer.SetResult();
        driver.WaitUntil(() => player.resources.gold > gold, frameTime: 0);
        driver.WaitUntil(WindowSystem.IsOpen<ResourcesEffectScreen>);
        Assert.InRange(Frame.RealTime - press, Way, 0.25);

        Assert.Equal(gold, page.countedGold); // it climbs as the coins land
        driver.Run(3);
        Assert.Equal(player.resources.gold, page.countedGold);
        Assert.Equal(["v/market/video"], calls);
    }

    private sealed class Page : LayoutWindow
    {
        public int countedGold => int.Parse(this.FindAllDown<ResourceItemComponent>().First().label.text.Replace(",", ""));

        protected override void BuildLayout(Ui ui)
        {
            var button = new ButtonComponent().Align(Stage.Windows.Align.Center);
            button.SetValue("Take");
            button.SetCallback(() => AdsManager.Take(FreeUse.Gold, button));
            ui.Page(default, button).Corner(new ResourcesPanelModule(ResourceType.Gold));
        }
    }
}
