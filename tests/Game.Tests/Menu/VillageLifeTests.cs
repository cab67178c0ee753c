using Game.Tests.Online;
using KX;
using Stage.Input;
using Stage.Windows;
using Stage.Windows.Components;
using VL2.Campaign;
using VL2.Menu;
using VL2.ServerApi;
using VL2.Tutorials;
using VL2.User;

namespace Game.Tests.Menu;

/// <summary>Tests for the village behind the main menu, in which new houses are built and everything reacts to a press.</summary>
public sealed class VillageLifeTests : NewcomerTest
{
    private const string Arrival = "brought them here";

    /// <summary>The place of a house beside the hero that stands from the beginning.</summary>
    private static readonly Vector2 oldHouse = new(198, 360);

    public VillageLifeTests() => FirstStartManager.instance.Initialize(null);

    [Fact]
    public void NewHouseNamesItsVictoryOnce()
    {
        var screen = OpenMenu();
        Win(2);
        Assert.Equal(["New Roofs"], ListenToArrivals());
        Win(6);
        Assert.Equal(["Harvest Moon", "Toad Pond"], ListenToArrivals());
        screen.HideAtOnce();
        OpenMenu();
        Assert.Empty(ListenToArrivals());
    }

    /// <summary>Players who know their village don't have to watch how it is built again.</summary>
    [Fact]
    public void ExperiencedPlayersSeeCompleteVillageAtOnce()
    {
        OpenFromStart(FeatureId.Season);
        Win(6);
        OpenMenu();
        Assert.Empty(ListenToArrivals());
        driver.ClickAt(new(1094, 331));
        Assert.Contains("Here since your victory in", driver.Dump());
    }

    /// <summary>Players who go from battle to battle win more houses than they want to watch, one after the other.</summary>
    [Fact]
    public void AllHousesAppearAfterSeveralUnseenVictories()
    {
        var screen = OpenMenu();
        var battles = WindowSystem.Show<SettingsScreen>()!;
        foreach (var maps in new[] { 2, 6, 13 })
        {
            Win(maps);
            driver.Run(1);
        }
        battles.Hide();
        ListenToArrivals();
        var houses = VisitHouses();
        screen.HideAtOnce();
        OpenMenu();
        Assert.Equal(VisitHouses(), houses);
    }

    [Fact]
    public void ClickedHouseShowsTextAndMenuStaysOpen()
    {
        var screen = OpenMenu();
        driver.ClickAt(oldHouse);
        Assert.Contains("This family has been here from the first day", driver.Dump());
        driver.ClickAt(oldHouse);
        driver.Run(1);
        Assert.Contains("Mind the hens", driver.Dump());
        Assert.DoesNotContain("This family has been here from the first day", driver.Dump());
        Assert.Same(screen, WindowSystem.Current);
    }

    /// <summary>Houses aren't part of the selection, so the way to "Play" stays short.</summary>
    [Fact]
    public void GamepadButtonVisitsHousesWithoutChangingSelection()
    {
        OpenMenu();
        driver.PressPad(PadButton.Down);
        var selected = WindowInput.Selected;
        driver.PressPad(PadButton.West);
        Assert.Contains("This family has been here from the first day", driver.Dump());
        Assert.IsType<MpRatingBattleButtonComponent>(selected);
        Assert.Same(selected, WindowInput.Selected);
    }

    private MainScreen OpenMenu()
    {
        var screen = WindowSystem.Show<MainScreen>(screen => screen.OnParametersPass(pictures))!;
        driver.Run(1);
        driver.Draw(pictures).Dispose(); // arranges the village
        return screen;
    }

    private void Win(int maps)
    {
        var campaign = CampaignManager.GetCampaignMapInfoGroups().First();
        server.Change(player.serverUserId, person =>
        {
            foreach (var map in campaign.maps[..maps]) person.campaign.stars[map.mapInfo!.mapId] = 1;
        });
        player.Refresh(ProfileRequestMask.Full);
    }

    /// <summary>Returns who lives in each house.</summary>
    private string[] VisitHouses()
    {
        var found = new List<string>();
        for (var i = 0; i < 12; i++)
        {
            driver.PressPad(PadButton.West);
            found.Add(WindowSystem.Windows.OfType<TipWindow>().Last().FindAllInChildren<TextComponent>().First().text);
        }
        return [.. found.Distinct().Order()];
    }

    /// <summary>Returns the maps that the new people name while the player watches for some time.</summary>
    private string[] ListenToArrivals()
    {
        var heard = new List<string>();
        for (var i = 0; i < 60; i++)
        {
            driver.Run(0.3f);
            heard.AddRange(driver.Dump().Split('\n').Where(line => line.Contains(Arrival)).Select(line => line.Split('“', '”')[1]));
        }
        return [.. heard.Distinct()];
    }
}
