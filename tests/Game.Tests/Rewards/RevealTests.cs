using Stage.Input;
using Stage.Testing;
using Stage.Windows;
using VL2.Rewards;
using VL2.ServerApi;
using static VL2.ServerApi.DropItemResponseTO;

namespace Game.Tests.Rewards;

public class RevealTests
{
    private readonly Driver driver = new();
    private int ended;

    public RevealTests() => GameContent.Load();

    [Fact]
    public void EachPressLeadsOnUntilTheSumIsTaken()
    {
        Open(new DropItemResponseTO
        {
            chestId = 12, currencies = [new(Currency.Gold, 60)], souls = [new SoulTO { heroId = 2, count = 3 }], cards = [new CardTO { skillId = 1, count = 5 }], heroes = [3],
        });
        foreach (var text in new[] { "Satchel", "+60", "x3", "x5", "Tinker" })
        {
            Assert.Contains(text, driver.Dump());
            Assert.Equal(0, ended);
            driver.ClickAt(new(200, 200));
            driver.Run(5);
        }
        driver.Click("Take it");
        driver.Settle();
        Assert.Equal(1, ended);
        Assert.False(WindowSystem.IsOpen<OpenChestScreen>());
    }

    private void Open(params DropItemResponseTO[] drops)
    {
        ChestsManager.OpenChestCustom(drops, callback: () => ended++);
        driver.Run(1);
    }
}
