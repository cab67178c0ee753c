using Game.Tests.Online;
using Server.People;
using Stage.Input;
using Stage.Windows;
using VL2.Menu;
using VL2.People;
using VL2.Rewards;
using VL2.ServerApi;
using VL2.Trophies;

namespace Game.Tests.Trophies;

public sealed class ThingsTests : NewcomerTest
{
    private const int GoldenEgg = 1, Slipper = 2, Sword = 5;

    public ThingsTests()
    {
        OpenFromStart(FeatureId.Quests, FeatureId.Events, FeatureId.HeroLeagues); // before that, players don't see all trophies
        WindowSystem.Show<MainScreen>(screen => screen.OnParametersPass(pictures));
        driver.Settle();
        ThingsManager.instance.InitializeAfterAuth(null);
    }

    /// <summary>A trophy isn't announced again after a restart, nor if it was already shown in a chest.</summary>
    [Fact]
    public void EachNewTrophyIsAnnouncedOnce()
    {
        ChestsManager.OpenChestCustom([new() { slots = [GiftKinds.Make(GiftType.Trophy, Sword, 1)] }]);
        Win(Slipper, Sword, GoldenEgg);
        for (var press = 0; press < 5 && WindowSystem.IsOpen<OpenChestScreen>(); press++)
        {
            driver.ClickAt(new(200, 200));
            driver.Run(2);
        }
        Assert.Contains("Giant's slipper", driver.Dump());
        driver.Click("Next");
        Assert.Contains("Golden egg", driver.Dump());
        driver.Click("Take it");
        driver.Settle();
        Assert.IsType<MainScreen>(WindowSystem.Current);
        ThingsManager.instance.InitializeAfterAuth(null);
        driver.Run(1);
        Assert.IsType<MainScreen>(WindowSystem.Current);
    }

    [Fact]
    public void ClickBesideTrophySkipsNoTrophy()
    {
        Win(Slipper, GoldenEgg);
        foreach (var trophy in new[] { "Giant's slipper", "Golden egg" })
        {
            Assert.Contains(trophy, driver.Dump());
            driver.ClickAt(new(60, 360));
            driver.Settle();
        }
        Assert.IsType<MainScreen>(WindowSystem.Current);
    }

    [Fact]
    public void ManyTrophiesCanBeTakenTogether()
    {
        Win(GoldenEgg, Slipper, 3, 4, Sword);
        driver.Click("Open all (4)");
        driver.Run(3);
        foreach (var picture in new[] { "golden-egg", "giants-slipper", "wooden-sword" }) Assert.Contains(picture, driver.Dump());
        driver.Click("Take it");
        driver.Run(2);
        Assert.IsType<MainScreen>(WindowSystem.Current);
    }

    [Fact]
    public void SelectedTrophyIsPutIntoClickedSlot()
    {
        Win(GoldenEgg, Sword);
        driver.Click("Show it");
        driver.Settle();
        driver.Click("empty place");
        driver.Run(1);
        driver.Click("things/wooden-sword");
        var screen = WindowSystem.Find<ThingsScreen>()!;
        driver.Click(screen.FindAllInChildren<TrophySlotComponent>().First()); // the place of the egg
        driver.Run(1);
        Assert.Equal(["things/wooden-sword", null, null], Enumerable.Range(0, 3).Select(slot => player.things.GetFromSlot(slot)?.name));

        driver.Click("things/giants-slipper");
        Assert.Contains("Win every map of the Far North", driver.Dump());
        driver.Click(screen.FindAllInChildren<TrophySlotComponent>().Last()); // missing trophies can't be displayed
        driver.Run(1);
        Assert.Null(player.things.GetFromSlot(2));
    }

    [Fact]
    public void GamepadSelectionShowsTrophyDescription()
    {
        ThingsScreen.Open(player);
        driver.Settle();
        driver.SwitchToPad();
        WindowInput.Select(driver.Find("things/giants-slipper"));
        driver.Run(0.1f);
        Assert.Contains("Win every map of the Far North", driver.Dump());
        driver.PressPad(PadButton.Right);
        driver.Run(0.1f);
        Assert.DoesNotContain("Win every map of the Far North", driver.Dump());
    }

    [Fact]
    public void ATrophyForALeagueTellsOfTheBestSeason()
    {
        server.Change(player.serverUserId,
            person => person.trophies = [new OwnedTrophy { id = GoldenEgg, time = 1, season = new() { li = 3, r = 480, p = 12 } }]);
        player.Refresh(ProfileRequestMask.Things);
        driver.Run(2);
        driver.Click("Show it");
        driver.Settle();
        Assert.Contains("Bronze Bell, rating 480, place 12", driver.Dump());
    }

    [Fact]
    public void EmptyTrophySlotInProfileLetsPlayerFillIt()
    {
        Win(GoldenEgg);
        driver.Click("Take it");
        driver.Settle();
        ProfilePopupScreen.Open(player.serverUserId);
        driver.Settle();
        driver.Click("empty place");
        driver.Settle();
        driver.Click("empty place");
        driver.Run(1);
        Assert.Equal("things/golden-egg", player.things.GetFromSlot(0)?.name);
    }

    private void Win(params int[] trophies)
    {
        server.Change(player.serverUserId,
            person => person.trophies = [.. trophies.Select((id, index) => new OwnedTrophy { id = id, time = 1 + index })]);
        player.Refresh(ProfileRequestMask.Things);
        driver.Run(2);
    }
}
