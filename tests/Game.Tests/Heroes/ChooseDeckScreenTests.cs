using Game.Tests.Online;
using KX;
using Stage.Input;
using Stage.Windows;
using Stage.Windows.Components;
using VL2.Database;
using VL2.Gameplay;
using VL2.Heroes;
using VL2.Matches;
using VL2.Menu;
using VL2.Online;
using VL2.People;
using VL2.Profiles;
using VL2.Rewards;
using VL2.ServerApi;
using VL2.UI.Popups;

namespace Game.Tests.Heroes;

public sealed class ChooseDeckScreenTests : NewcomerTest
{
    private const int Marshal = 1, Tinker = 3, ForcedMarch = 1, ColdRing = 2;

    /// <summary>The longest time in seconds until the demo match is ready, even on a slow machine.</summary>
    private const float LongestWait = 2.5f;

    /// <summary>Turns off the lessons about cards.</summary>
    public ChooseDeckScreenTests() => Onboarding.isWanted = false;

    private static int taken => new PlayerDeck(HeroesManager.GetInfo(Marshal)!)[0]!.clientId;

    /// <summary>The hero's details show the same number as the deck.</summary>
    [Fact]
    public void TheDeckShowsReducedCooldowns()
    {
        const int ShortBreaks = 24;
        server.Change(player.serverUserId, person => person.FindHero(Marshal)!.learned[ShortBreaks] = 3);
        player.Refresh(ProfileRequestMask.Full);
        driver.Run(1);
        WindowSystem.Show<ChooseDeckScreen>(screen => screen.OnParametersPass(pictures, Marshal, Deck.TalentSlot));
        driver.Settle();
        Assert.Contains("\"53.1\u00a0s\"", driver.Dump());
    }

    [Fact]
    public void BattleWithAnotherCardStartsInFourPresses()
    {
        WindowSystem.Show<MainScreen>(screen => screen.OnParametersPass(pictures));
        PressFirstCard();
        driver.Run(1);
        Assert.Contains("\"Forced March\" level 1 chosen taken", driver.Dump()); // not the card that is now under the pointer
        Take("Cold Ring");
        driver.Click("icon/back");
        var card = player.skills.GetSkillById(ColdRing)!;
        card.SetNewState(player.binDataRaw, isNew: true);
        driver.Click("Play");
        driver.WaitUntil(() => WindowSystem.Find<GameplayScreen>()?.gameplay.battle is { status: Battle.Status.Started, tick: > 0 });
        Assert.Equal(SkillsManager.GetSkill(ColdRing)!.skill, WindowSystem.Find<GameplayScreen>()!.gameplay.actor!.heroInfo!.skills![0]);
        Assert.False(card.IsNew(player.binDataRaw)); // cards that were taken into battle aren't new any more
    }

    /// <summary>A fast player presses "Play" before the server has received the choice of cards.</summary>
    [Fact]
    public void MatchStartsWithLastChosenCard()
    {
        var response = new TaskCompletionSource();
        WindowSystem.Show<MainScreen>(screen => screen.OnParametersPass(pictures));
        Open(Marshal, slot: 1);
        server.silence = response.Task;
        Take("Ice Wave");
        driver.Click("Forced March");
        Take("Cold Ring");
        driver.Click("icon/back");
        driver.Click("Play");
        response.SetResult();
        driver.WaitUntil(() => WindowSystem.Find<GameplayScreen>()?.gameplay.battle is { status: Battle.Status.Started, tick: > 0 });
        Assert.Equal(SkillsManager.GetSkill(ColdRing)!.skill, WindowSystem.Find<GameplayScreen>()!.gameplay.actor!.heroInfo!.skills![0]);
    }

    /// <summary>The page of a card opens by its button with a mouse, and by a second press with a gamepad.</summary>
    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void CardInProfileOpensItsPage(bool hasPad)
    {
        WindowSystem.Show<MainScreen>(screen => screen.OnParametersPass(pictures));
        var botFriend = FriendsManager.GetBots().First(bot => bot.info.skills.Exists(card => card.header!.clientId == ForcedMarch));
        ProfilePopupScreen.Open(botFriend.serverUserId);
        driver.Settle();
        if (hasPad)
        {
            driver.SwitchToPad();
            WindowInput.Select(driver.Find("Forced March"));
            driver.PressPad(PadButton.South);
            driver.Settle();
            driver.PressPad(PadButton.South);
        }
        else
        {
            driver.Click("Forced March");
            driver.Settle();
            driver.Click("To the card");
        }
        driver.Settle();
        Assert.IsType<ChooseDeckScreen>(WindowSystem.Current);
        Assert.Contains("\"Forced March\" level 1 chosen taken", driver.Dump());
    }

    [Fact]
    public void CardIsPreviewedOnlyWhenPointerRestsOnIt()
    {
        Open(Marshal);
        var position = driver.Find("Cold Ring").placeOnStage.center;
        driver.Move(position);
        driver.Move(position + new Vector2(600, 0));
        driver.Run(1);
        Assert.DoesNotContain("Enemies in the ring freeze", driver.Dump());
        driver.Move(position);
        driver.Run(0.3f);
        Assert.Contains("Enemies in the ring freeze", driver.Dump());
        Assert.NotEqual(ColdRing, taken);
    }

    /// <summary>On a touchscreen a card can't be viewed without pressing it.</summary>
    [Fact]
    public void ClickingCardShowsItWithoutChangingDeck()
    {
        Open(Marshal);
        driver.Click("Cold Ring");
        Assert.Contains("Enemies in the ring freeze", driver.Dump());
        Assert.Equal(ForcedMarch, taken);
        driver.Click("Take it along");
        Assert.Contains("\"Cold Ring\" level 1 chosen taken", driver.Dump());
        driver.Settle();
        Assert.DoesNotContain("Take it along", driver.Dump());
    }

    [Fact]
    public void GamepadPreviewsSelectedCardAndPutsItIntoDeck()
    {
        Open(Marshal);
        driver.PressPad(PadButton.Down); // the first press only shows the selection
        driver.PressPad(PadButton.Down);
        driver.PressPad(PadButton.Right);
        var card = Assert.IsType<CardItemComponent>(WindowInput.Selected);
        Assert.True(card.isChosen);
        driver.PressPad(PadButton.South);
        driver.Run(1);
        Assert.Equal(card.card!.clientId, taken);
        driver.PressPad(PadButton.Right);
        driver.PressPad(PadButton.RightShoulder);
        Assert.Contains("selector \"Icewright\"", driver.Dump());
        Assert.True(Assert.IsType<CardItemComponent>(WindowInput.Selected).isChosen); // the selection hasn't moved
    }

    [Fact]
    public void DeckOfLockedHeroCanBeViewedButNotChanged()
    {
        Open(Tinker);
        driver.Click("Cold Ring");
        Assert.Contains("Tinker joins you at player level 2", driver.Dump());
    }

    /// <summary>Some of a hero's cards are for all heroes. The others are only for this hero until a chest gives them.</summary>
    [Theory]
    [InlineData(0, "Comes with Tinker, who joins you at player level 2")]
    [InlineData(2, "Only Tinker has it, until a chest brings it for all your heroes")]
    public void CardsOfLockedHeroShowTheirSource(int slot, string source)
    {
        Open(Tinker, slot);
        Assert.Contains($"text \"{source}\"", driver.Dump());
    }

    [Theory]
    [InlineData(0, "Balloon Gun", "Comes with Tinker, who joins you at player level 2")]
    [InlineData(2, "Overcharge", "Found in chests")]
    [InlineData(2, "Plague", "Found in chests, but later")]
    public void MissingCardShowsItsSource(int slot, string card, string source)
    {
        Open(Marshal, slot);
        driver.Click(card);
        Assert.Contains($"\"{card}\" missing chosen", driver.Dump());
        Assert.Equal(2, driver.Dump().Split($"text \"{source}\"").Length - 1); // beside the card and in its description
    }

    /// <summary>Players look for a card they know from another hero.</summary>
    [Fact]
    public void CardOfAnotherHeroNamesThatHero()
    {
        server.Change(player.serverUserId, person => person.heroes.Add(new() { clientId = Tinker }));
        player.Refresh(ProfileRequestMask.Full);
        driver.Run(1);
        Open(Marshal, slot: 2);
        driver.Click("Overcharge");
        Assert.Contains("Only Tinker has it", driver.Dump());
    }

    [Fact]
    public void CardWithoutChestOrHeroNamesOffersAsSource()
    {
        Open(Marshal, 2);
        foreach (var chest in ServerTables.instance.chests.data.chestConfigs!) chest.cards!.newCards!.pool = [];
        driver.Click("Beehives");
        Assert.Contains("Sometimes an offer or a treasure brings it", driver.Dump());
        Assert.False(WindowSystem.IsOpen<NoInternetScreen>());
    }

    /// <summary>Players don't wait for the server, so it can receive one choice late and refuse another.</summary>
    [Fact]
    public void AChosenCardIsShownAtOnceUnlessTheServerRefusesIt()
    {
        var response = new TaskCompletionSource();
        server.silence = response.Task;
        server.interrupt = path => path == "v/hero/talent/select" ? """{"error":{"code":"NOT_AVAILABLE"}}""" : null;
        Open(Marshal);
        Take("Cold Ring");
        driver.PressPad(PadButton.RightShoulder);
        driver.PressPad(PadButton.LeftShoulder);
        Assert.Contains("\"Cold Ring\" level 1 chosen taken", driver.Dump());
        driver.Click("Stand Fast");
        Take("Finest Hour");
        Assert.Contains("\"Finest Hour\" chosen taken", driver.Dump());
        response.SetResult();
        driver.WaitUntil(() => WindowSystem.IsOpen<InfoScreen>());
        driver.Run(1);
        Assert.Contains("\"Stand Fast\" taken", driver.Dump());
        Assert.Equal(ColdRing, taken);
    }

    /// <summary>Matches wait for the server's answer, even if it refuses.</summary>
    [Fact]
    public void ACardThatIsOnlyLentCanGoIntoAnotherSlot()
    {
        server.Change(player.serverUserId, person => person.cards.Clear());
        player.Refresh(ProfileRequestMask.Full);
        driver.Settle();
        var deck = new PlayerDeck(HeroesManager.GetInfo(Marshal)!);
        deck.Put(deck[0]!, slot: 1);
        driver.Run(1);
        var isKnown = false;
        PendingDeckChanges.instance.RunAfterLast(() => isKnown = true);
        Assert.True(isKnown);

        var (cards, hero) = (new ProfileSkills(), HeroesManager.GetInfo(Marshal)!);
        Assert.Equal(ForcedMarch, new ProfileHeroSkills(cards, new() { skills = [0, ForcedMarch, 0, 0] }, hero).GetCard(1)!.clientId);
    }

    [Fact]
    public void DeckCantBeChangedOffline()
    {
        Open(Marshal);
        OfflineManager.SetOfflineMode(true);
        Take("Cold Ring");
        driver.Run();
        Assert.True(WindowSystem.IsOpen<NoInternetScreen>());
        Assert.DoesNotContain("\"Cold Ring\" level 1 chosen taken", driver.Dump());
        Assert.NotEqual(ColdRing, taken);
    }

    /// <summary>In local matches players can also take heroes who haven't joined yet. Online matches have a separate deck.</summary>
    [Fact]
    public void FreePlayAllowsAnyHeroAndCard()
    {
        WindowSystem.Show<MainScreen>(screen => screen.OnParametersPass(pictures));
        driver.Click("Free play");
        driver.Click(WindowSystem.Current!.FindAllInChildren<HeroPortraitComponent>().First(portrait => portrait.hero.clientId == Tinker));
        PressFirstCard();
        Take("Cold Ring");
        driver.Click("icon/back");
        driver.Click(WindowSystem.Current!.FindAllInChildren<MapCard>().ElementAt(2)); // the first existing map
        driver.Click("Play");
        driver.Settle();
        driver.Key(Key.Enter);
        driver.Settle();
        var hero = WindowSystem.Find<GameplayScreen>()!.gameplay.actor!.heroInfo!;
        Assert.Equal((Tinker, SkillsManager.GetSkill(ColdRing)!.skill), (hero.clientId, hero.skills![0]));
        Assert.NotEqual(ColdRing, new PlayerDeck(HeroesManager.GetInfo(Tinker)!)[0]!.clientId);
    }

    /// <summary>Each press on the button either buys the next level or says what is missing for it.</summary>
    [Fact]
    public void CardCanBeImprovedOnDeckPage()
    {
        GiveCopies(0, gold: 0);
        var price = player.skills.GetSkillById(ForcedMarch)!.nextLevel!.gold;
        Open(Marshal);
        driver.Click("Improve");
        Assert.Contains("Copies still missing: 4", driver.Dump());
        GiveCopies(5, gold: 0);
        Assert.DoesNotContain("\"Forced March\" level 1 can grow", driver.Dump());
        driver.Click("Improve");
        Assert.True(WindowSystem.IsOpen<ResourceFinderScreen>());
        GiveCopies(5, gold: price + 10);
        Assert.Contains("\"Forced March\" level 1 can grow", driver.Dump());
        driver.Click("Go on");
        driver.Run(3);
        Assert.Contains("\"Forced March\" level 2", driver.Dump());
        Assert.Equal((10, 5), (player.resources.gold, player.resources.runes));
        Assert.False(WindowSystem.Current!.OnKey(Key.U, repeated: true)); // holding the key pays only once
        driver.Key(Key.U);
        Assert.Contains($"Copies still missing: {player.skills.GetSkillById(ForcedMarch)!.nextLevel!.cards - 1}", driver.Dump());
    }

    /// <summary>The player can compare levels by moving over the stars. The next press still improves the card, as the last one did.</summary>
    [Fact]
    public void StarsAndButtonsDontMoveWhenPressed()
    {
        server.Change(player.serverUserId, person =>
        {
            person.balance[Currency.Gold] = 1000;
            foreach (var card in person.cards) card.copies = 25; // enough for two levels
        });
        player.Refresh(ProfileRequestMask.Full);
        driver.Run(1);
        Open(Marshal, slot: 2);
        var places = Find();
        foreach (var press in new[] { "level 3", "level 5", "level 1", "Improve", "Improve" })
        {
            driver.Click(press);
            driver.Run(1);
            Assert.Equal(places, Find());
        }

        float[] Find() => [driver.Find("level 3").placeOnStage.center.y, driver.Find("Improve").placeOnStage.center.y];
    }

    /// <summary>Cards stay where the player has just seen them.</summary>
    [Fact]
    public void CardsKeepTheirPlacesWhileThePageIsOpen()
    {
        GiveCopies(5, gold: 1000, ColdRing);
        var slots = Open(Marshal).FindAllInChildren<ChooseDeckCardFilterItem>().ToArray();
        var places = Find();
        Assert.Equal(ColdRing, places[0]); // it can grow
        driver.Click("Cold Ring");
        driver.Click("Improve");
        driver.Run(3);
        slots[1].OnClick();
        slots[0].OnClick();
        Assert.Equal(places, Find());

        int[] Find() => [.. WindowSystem.Find<ChooseDeckScreen>()!.FindAllInChildren<CardItemComponent>().Except(slots)
            .Select(item => item.card!.clientId)];
    }

    /// <summary>Cards that can be improved come first, and each card goes into the slot that it fits.</summary>
    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void ASecondPressOnASlotListsTheCardsOfAllSlots(bool hasPad)
    {
        const int IceWave = 12, Slot = 1;
        GiveCopies(5, gold: 1000, IceWave);
        var page = Open(Marshal);
        var first = page.Get<ChooseDeckCardFilterItem>()!;
        if (hasPad)
        {
            driver.SwitchToPad();
            WindowInput.Select(first);
            driver.PressPad(PadButton.South);
        }
        else driver.Click(first);
        var cards = page.FindAllInChildren<CardItemComponent>().Where(item => item is not ChooseDeckCardFilterItem).ToArray();
        Assert.Equal(SkillsManager.GetAllSkills(SkillSlotType.Any).Count(), cards.Length);
        Assert.Equal((IceWave, 4), (cards[0].card!.clientId, cards.Count(card => card.isTaken)));
        driver.Click(cards[0]);
        driver.Click("Take it along");
        Assert.Equal(IceWave, new PlayerDeck(HeroesManager.GetInfo(Marshal)!)[Slot]!.clientId);
        driver.Click(first);
        Assert.DoesNotContain("\"Ice Wave\"", driver.Dump().Split("For slot 1")[1]);
    }

    /// <summary>Otherwise the page would still show it for the next hero, who has other talents.</summary>
    [Fact]
    public void TheListOfAllCardsShowsNoTalentOfTheLastHero()
    {
        var page = Open(Marshal, Deck.TalentSlot);
        Assert.Contains("text \"Stand Fast\"", driver.Dump());
        driver.Click(page.FindAllInChildren<ChooseDeckCardFilterItem>().Last());
        Assert.DoesNotContain("text \"Stand Fast\"", driver.Dump());
    }

    /// <summary>The new card is marked instead. If it moved, a press would hit a different card than at the last visit.</summary>
    [Fact]
    public void ANewCardLiesInItsUsualPlace()
    {
        player.skills.GetSkillById(ColdRing)!.SetNewState(player.binDataRaw, isNew: true);
        var cards = Open(Marshal).FindAllInChildren<CardItemComponent>().Where(item => item is not ChooseDeckCardFilterItem);
        Assert.Equal([ForcedMarch, ColdRing], cards.Take(2).Select(item => item.card!.clientId));
    }

    /// <summary>The selection begins at the first slot, which stays locked until some more victories.</summary>
    [Fact]
    public void CardCanBeImprovedWhileLockedSlotIsSelected()
    {
        const int OpenSlot = 2;
        Onboarding.isWanted = true;
        var card = new PlayerDeck(HeroesManager.GetInfo(Marshal)!)[OpenSlot]!.clientId;
        GiveCopies(5, gold: 1000, card);
        driver.SwitchToPad();
        Open(Marshal);
        Assert.True(Assert.IsType<ChooseDeckCardFilterItem>(WindowInput.Selected).isLocked);
        driver.PressPad(PadButton.West);
        driver.Run(3);
        Assert.Equal(2, player.skills.GetSkillById(card)!.level);
        driver.PressPad(PadButton.West);
        Assert.Contains("Copies still missing", driver.Dump());
    }

    [Fact]
    public void LockedSlotShowsItsCardsButCantBeChanged()
    {
        Onboarding.isWanted = true;
        Open(Marshal).Get<ChooseDeckCardFilterItem>()!.OnClick();
        driver.Settle();
        Assert.Contains("For slot 1. Victories to go: 3", driver.Dump());
        Assert.Contains("\"Forced March\" level 1 chosen\n", driver.Dump());
        driver.Click("Cold Ring");
        driver.Settle();
        Assert.Contains("Enemies in the ring freeze", driver.Dump());
        Assert.DoesNotContain("Take it along", driver.Dump());
    }

    /// <summary>A match that isn't visible must not use the processor.</summary>
    [Fact]
    public void TheDemoMatchPausesBehindWindowsAndEndsWithThePage()
    {
        var screen = Open(Marshal);
        driver.Run(LongestWait);
        var battle = screen.FindAllInChildren<GameplayComponent>().Single().battle;
        Assert.Equal(Battle.Status.Started, battle.status);
        var tick = battle.tick;
        driver.Run(1);
        Assert.True(battle.tick > tick);
        driver.Run(60); // without any input
        Assert.Empty(screen.FindAllInChildren<GameplayComponent>());
        driver.Click("Cold Ring");
        driver.Run(LongestWait);
        battle = screen.FindAllInChildren<GameplayComponent>().Single().battle;
        var above = WindowSystem.Show<InfoScreen>(box => box.OnParametersPass(MessageType.Info, "Common|Ok"))!;
        driver.Settle();
        tick = battle.tick;
        driver.Run(1);
        Assert.Equal(tick, battle.tick);
        above.HideAtOnce();
        screen.Hide();
        driver.Settle();
        Assert.True(screen.IsDestroyed);
    }

    /// <summary>The demo match is prepared on another thread, but the player's data may only be used on the main thread.</summary>
    [Fact]
    public void TheDemoMatchIsPreparedWithoutThePlayersData()
    {
        LocalSocialManager.instance.Destroy();
        DemoMatch.Prepare(pictures, SkillDemoScript.CreateMatch(), width: 300);
        Assert.Null(ISplitTestGroups.current);
    }

    [Theory]
    [InlineData(1)]
    [InlineData(1.6f)]
    public void DeckPageFitsWithoutScrolling(float interfaceScale)
    {
        driver.stage.Resize(driver.pixels, interfaceScale);
        var page = Open(Marshal).FindAllInChildren<ScrollComponent>().First();
        Assert.True(page.contentSize.y <= page.size.y);
    }

    [Fact]
    public void CardShowsItsPurposeAndMatchingQuest()
    {
        OpenFromStart(FeatureId.Quests);
        player.quests.SetInfo(new() { quests = [new() { id = 1, skillId = ForcedMarch, progress = 1, maxProgress = 4 }] });
        Open(Marshal);
        Assert.Contains("Still to do: 3", driver.Dump());
        driver.Click("icon/boot");
        driver.Settle();
        Assert.Contains("arrive sooner", driver.Dump().Split("ExplanationWindow")[1]);
    }

    /// <summary>Presses a card of the small deck beside the heroes, which opens all cards for that slot.</summary>
    private void PressFirstCard() => driver.ClickAt(driver.Find("deck").FindAllInChildren<PanelComponent>().First().placeOnStage.center);

    private void Take(string card)
    {
        driver.Click(card);
        driver.Click("Take it along");
    }

    private void GiveCopies(int copies, int gold, int card = ForcedMarch)
    {
        server.Change(player.serverUserId, person =>
        {
            person.cards.Find(own => own.clientId == card)!.copies = copies;
            person.balance[Currency.Gold] = gold;
        });
        player.Refresh(ProfileRequestMask.Full);
        driver.Run(1);
    }

    private ChooseDeckScreen Open(int hero, int slot = 0)
    {
        var screen = WindowSystem.Show<ChooseDeckScreen>(screen => screen.OnParametersPass(pictures, hero, slot))!;
        driver.Settle();
        return screen;
    }
}
