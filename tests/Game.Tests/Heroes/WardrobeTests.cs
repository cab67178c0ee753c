using Game.Tests.Online;
using Server.People;
using Stage.Windows;
using VL2.Heroes;
using VL2.Menu;
using VL2.Profiles;
using VL2.ServerApi;
using VL2.UI.Popups;

namespace Game.Tests.Heroes;

/// <summary>Tests for changing the looks of heroes, with the real game server.</summary>
public sealed class WardrobeTests : NewcomerTest
{
    private const int Marshal = 1, Gravekeeper = 4, Judge = 8, Valefolk = 1;

    private readonly List<string> calls = [];

    public WardrobeTests() => server.interrupt = path =>
    {
        if (path.Contains("Skin")) calls.Add(path);
        return null;
    };

    private static ProfileHero marshal => player.GetHeroItem(Marshal)!;

    /// <summary>Only the last choice counts, however often the player changes it.</summary>
    [Fact]
    public void OnlyTheLastChosenLookIsSent()
    {
        Own(person => person.wardrobe.heroes[Marshal] = new() { owned = [1, 2] });
        driver.Click("The Scoutmaster");
        driver.Click("The Beekeeper"); // only a preview, since the player doesn't own it
        driver.Click("The Nutcracker");
        driver.Run(1);
        driver.Click("The Beekeeper");
        Assert.Contains("All but one, who has overslept", driver.Dump());
        Assert.Empty(calls);
        Leave();
        Assert.Equal(2, marshal.skinHeroIndex);
        Assert.Single(calls);
    }

    [Fact]
    public void RefusedSkinIsTakenOffWithMessage()
    {
        Own(person => person.wardrobe.heroes[Marshal] = new() { owned = [1] });
        driver.Click("The Scoutmaster");
        server.Change(player.serverUserId, person => person.wardrobe.heroes.Clear());
        Leave();
        Assert.Equal(0, marshal.skinHeroIndex);
        Assert.Single(calls);
        Assert.IsType<InfoScreen>(WindowSystem.Current);
    }

    /// <summary>Looks of soldiers belong to a people, so one window announces them for both heroes.</summary>
    [Fact]
    public void NewSkinIsAnnouncedOnceAndCanBePutOn()
    {
        WindowSystem.Show<MainScreen>(screen => screen.OnParametersPass(pictures));
        NewSkinsManager.instance.InitializeAfterAuth(null);
        driver.Settle();
        server.Change(player.serverUserId, person =>
        {
            person.heroes.Add(new() { clientId = Judge });
            person.wardrobe.units[Valefolk] = new() { owned = [1] };
        });
        player.Refresh(ProfileRequestMask.Full);
        driver.Run(2);
        Assert.Contains("The Carousel Cavalry", driver.Dump());
        driver.Click("Put it on");
        driver.Run(2);
        Assert.IsType<MainScreen>(WindowSystem.Current);
        Assert.Equal((1, 1), (marshal.skinUnitIndex, player.GetHeroItem(Judge)!.skinUnitIndex));
        NewSkinsManager.instance.Destroy(); // the next start
        NewSkinsManager.instance.InitializeAfterAuth(null);
        driver.Run(2);
        Assert.IsType<MainScreen>(WindowSystem.Current);
    }

    /// <summary>The wardrobe shows either the original or its copy.</summary>
    [Theory]
    [InlineData(1, "The Gardener", "hero/gravekeeper/gardener")]
    [InlineData(4, "The Gardener's Apprentice", "hero/gravekeeper/apprentice-gardener")]
    public void TheWardrobeShowsTheOriginalLookOrItsCopy(int look, string title, string picture)
    {
        Own(person =>
        {
            person.heroes.Add(new() { clientId = Gravekeeper });
            person.wardrobe.heroes[Gravekeeper] = new() { owned = [look] };
        }, Gravekeeper);
        Assert.Equal(look == 1, driver.Dump().Contains("button \"The Gardener\""));
        driver.Click(title);
        Leave();
        Assert.Equal(picture, player.GetHeroItem(Gravekeeper)!.skin!.iconResource.name);
    }

    [Fact]
    public void NewcomersReadThatALookOfASeasonComesLater()
    {
        Own(_ => { });
        driver.Click("The Scoutmaster");
        Assert.DoesNotContain("You can't get it today", driver.Dump());
    }

    private void Own(Action<Person> change, int hero = Marshal)
    {
        server.Change(player.serverUserId, change);
        player.Refresh(ProfileRequestMask.Full);
        driver.Run(1);
        WindowSystem.Show<SkinsChooserScreen>(screen => screen.OnParametersPass(pictures, hero, SkinsType.Heroes));
        driver.Settle();
    }

    private void Leave()
    {
        WindowSystem.Find<SkinsChooserScreen>()!.Hide();
        driver.Run(1);
    }
}
