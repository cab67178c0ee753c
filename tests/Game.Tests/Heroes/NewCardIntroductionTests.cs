using Game.Tests.Online;
using Server.People;
using Stage.Texts;
using Stage.Windows;
using VL2.Database;
using VL2.Database.Managers;
using VL2.Gallery;
using VL2.Heroes;
using VL2.Online;
using VL2.Profiles;
using VL2.ServerApi;

namespace Game.Tests.Heroes;

public sealed class NewCardIntroductionTests : NewcomerTest
{
    /// <summary>The card is in its slot even before the player presses "Play", which then introduces it.</summary>
    [Fact]
    public void ACardWonInABattleIsInItsSlotAtOnce()
    {
        var deck = new PlayerDeck(HeroesManager.instance.leader);
        Assert.False(deck.IsOpen(0));
        server.Change(player.serverUserId, person => person.statistic.total.groups[MatchGroup.All] = new() { games = 3, wins = 3 });
        player.Refresh(ProfileRequestMask.Full);
        driver.Run(1);
        Assert.True(deck.IsOpen(0));
        Assert.False(deck.IsOpen(1));
        Assert.Contains(0, UnlockedSlots.emptySlots);
        var hasContinued = false;
        NewCardIntroduction.ShowNew(pictures, HeroesManager.instance.leader, () => hasContinued = true);
        Assert.DoesNotContain(0, UnlockedSlots.emptySlots);
        driver.Run(1);
        driver.Click("Take it along");
        driver.Run(1);
        Assert.True(hasContinued); // continues to the battle
    }

    [Theory]
    [InlineData("Forced March", 0, "Victories until you can take it into battle: 3")]
    [InlineData("Forced March", 2, "Victories until you can take it into battle: 1")]
    [InlineData("Forced March", 3, "Marshal already takes it into battle")]
    [InlineData("Cold Ring", 3, "You can take it into battle: slot 1 of your cards")]
    [InlineData("Balloon Gun", 3, "For slot 1")] // a card that the player doesn't own yet
    [InlineData("Overcharge", 0, "For slot 3")]
    [InlineData("Rush Job", 3, "Victories until you can take it into battle: 2")]
    public void CardDescribesWhenItCanBeTakenIntoBattle(string title, int victories, string text)
    {
        server.Change(player.serverUserId, person => person.statistic.total.groups[MatchGroup.All] = new() { games = victories, wins = victories });
        player.Refresh(ProfileRequestMask.Full);
        driver.Run(1);
        var cards = DatabaseManager.GetFiltered<HeroEquipSkillHeader>().Select(DeckCard.Of).OfType<DeckCard>();
        Assert.Equal(text, CardText.DescribePlace(cards.First(card => Localization.Get(card.info.GetTitle()) == title)));
    }

    [Fact]
    public void TheBackKeyClosesTheWindowOfANewCardWithoutABattle()
    {
        server.Change(player.serverUserId, person => person.statistic.total.groups[MatchGroup.All] = new() { games = 3, wins = 3 });
        player.Refresh(ProfileRequestMask.Full);
        driver.Run(1);
        var battles = 0;
        NewCardIntroduction.ShowNew(pictures, HeroesManager.instance.leader, () => battles++);
        driver.Run(1);
        Assert.True(WindowSystem.IsOpen<NewCardScreen>());
        driver.Key(Stage.Input.Key.Escape);
        driver.Run(1);
        Assert.Equal((false, 0), (WindowSystem.IsOpen<NewCardScreen>(), battles));
    }

    [Fact]
    public void OnlyFirstCardAndTalentAreIntroducedBeforeBattle()
    {
        List<bool> windows = [];
        foreach (var victories in (int[])[3, 4, 5, 6])
        {
            server.Change(player.serverUserId,
                person => person.statistic.total.groups[MatchGroup.All] = new() { games = victories, wins = victories });
            player.Refresh(ProfileRequestMask.Full);
            driver.Run(1);
            var hasGoneOn = false;
            NewCardIntroduction.ShowNew(pictures, HeroesManager.instance.leader, () => hasGoneOn = true);
            windows.Add(!hasGoneOn);
            driver.Run(1);
            if (!hasGoneOn) driver.Click("Take it along");
            driver.Run(1);
        }
        Assert.Equal([true, false, false, true], windows);
        Assert.Empty(UnlockedSlots.emptySlots);
    }

    /// <summary>The server counts the victory only after the end window has opened.</summary>
    [Theory]
    [InlineData("screens/result/victory", true)]
    [InlineData("screens/result/defeat", false)]
    public void CardShownAfterVictoryIsNotIntroducedAgain(string end, bool isSeen)
    {
        Scene.Find(end)!.Open(driver.stage, pictures);
        driver.Run(3);
        Assert.DoesNotContain("New card for your next battle", driver.Dump());
        server.Change(player.serverUserId, person => person.statistic.total.groups[MatchGroup.All] = new() { games = 3, wins = 3 });
        player.Refresh(ProfileRequestMask.Full);
        driver.Run(2);
        Assert.Equal(isSeen, driver.Dump().Contains("New card for your next battle", StringComparison.Ordinal));
        Assert.Equal(!isSeen, UnlockedSlots.emptySlots.Contains(0));
        var hasContinued = false;
        NewCardIntroduction.ShowNew(pictures, HeroesManager.instance.leader, () => hasContinued = true);
        Assert.Equal(isSeen, hasContinued);
    }

    /// <summary>
    /// Friends join with all of their cards, and the host gets all slots, too. Slots with which the host has fought stay open when the friends have
    /// left.
    /// </summary>
    [Fact]
    public void HostsWithFriendsHaveAllCardSlots()
    {
        Assert.Equal([0, 1, 3, 4], UnlockedSlots.emptySlots.Order());
        ChosenServer.own = server;
        server.isOpen = true;
        Assert.Empty(UnlockedSlots.emptySlots);
        server.isOpen = false;
        Assert.NotEmpty(UnlockedSlots.emptySlots);

        server.isOpen = true;
        var hasContinued = false;
        NewCardIntroduction.ShowNew(pictures, HeroesManager.instance.leader, () => hasContinued = true);
        server.isOpen = false;
        Assert.True(hasContinued);
        Assert.Empty(UnlockedSlots.emptySlots);
    }
}
