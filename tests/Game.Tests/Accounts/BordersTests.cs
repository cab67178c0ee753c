/*
 * Buys and changes avatar borders in the shop, with a gem balance that each test sets on the
 * server first. SetGems brings the balance into the player's profile, TryOn opens the shop at a
 * border, and the checks read what the player wears and has left.
 */
using Game.Tests.Online;
using Stage.Windows;
using Stage.Windows.Components;
using VL2.Accounts;
using VL2.Profiles;
using VL2.Rewards;
using VL2.ServerApi;

namespace Game.Tests.Accounts;

public sealed class BordersTests : NewcomerTest
{
    private const int Oak = 1, Blossom = 7;

    [Fact]
    public void BoughtBorderIsPutOnAtOnce()
    {
        SetGems(80);
        var screen = TryOn(Blossom);
        Assert.Equal(Oak, player.avatarBorderIndex);
        driver.Click(screen.FindAllInChildren<CostButtonComponent>().Single(button => button.isVisible));
        driver.Run(1);
        // Hiding one reveal can bring up another, so this goes on until none is open.
        while (WindowSystem.Find<OpenChestScreen>() is { } reveal)
        {
            Assert.Contains("border/blossom", driver.Dump());
            reveal.Hide();
            driver.Run(1);
        }
        // The border costs 20 gems: 80 - 20 = 60.
        Assert.Equal((Blossom, 60), (player.avatarBorderIndex, player.resources.gems));

        // The list of owned borders is recognised by its length; its first entry is Oak, as the
        // last check shows.
        driver.Click(screen.FindAllInChildren<ListComponent>().First(list => list.Count == player.availableAvatarBorders.Length)
            .GetItem<ButtonComponent>(0));
        driver.Click("Put it on");
        driver.Run(1);
        Assert.Equal(Oak, player.avatarBorderIndex);
    }

    [Fact]
    public void BuyingBorderWithoutEnoughGemsOpensResourceFinder()
    {
        // One gem less than the price of 20.
        SetGems(19);
        driver.Click(TryOn(Blossom).FindAllInChildren<CostButtonComponent>().Single(button => button.isVisible));
        driver.Run(1);
        Assert.True(WindowSystem.IsOpen<ResourceFinderScreen>());
        Assert.Equal(Oak, player.avatarBorderIndex);
    }

    private AvatarsShopScreen TryOn(int border)
    {
        var screen = WindowSystem.Show<AvatarsShopScreen>(screen => screen.OnParametersPass(AvatarsManager.GetBorder(border)!))!;
        driver.Settle();
        return screen;
    }

    /// <summary>
    /// Sets the balance rather than adding to it. The profile only learns of it through Refresh,
    /// whose answer needs the driver to run.
    /// </summary>
    private void SetGems(int count)
    {
        server.Change(player.serverUserId, person => person.balance[Currency.Gems] = count);
        player.Refresh(ProfileRequestMask.Resources);
        driver.Run(1);
    }
}
