using Game.Tests.Online;
using Gameplay.Tests;
using Stage.Input;
using Stage.Windows;
using Stage.Windows.Components;
using VL2.Gallery;
using VL2.Matches;
using VL2.Menu;
using VL2.Notifications;
using VL2.Profiles;
using VL2.Rewards;
using VL2.ServerApi;
using static VL2.ServerApi.GiftKinds;

namespace Game.Tests.Rewards;

public sealed class RevealTests : OnlineTest<FakeServer>
{
    /// <summary>
    /// Examples of everything that a server can put into a drop, with the picture that shows it to the player; null if nothing is shown.
    /// </summary>
    private static readonly (Func<int, CargoTO> make, string? picture)[] things =
    [
        (count => Make(Currency.Gold, count), "icon/coin"),
        (count => Make(Currency.Gems, count), "icon/gem"),
        (_ => Make(Currency.Runes, 0), null),
        (count => Make((Currency)99, count), null),
        (count => Make(GiftType.Soul, 2, count), "hero/icewright"),
        (count => Make(GiftType.Soul, 99, count), null),
        (count => Make(GiftType.Card, 5, count), "skill/gust"),
        (count => Make(GiftType.Card, 999, count), null),
        (_ => Make(GiftType.Emotion, 8, 1), "emotion/astonished"),
        (_ => Make(GiftType.Hero, 3, 1), "hero/tinker"),
        (_ => Make(GiftType.Hero, 1, 1), "hero/marshal"),
        (_ => Make(GiftType.Hero, 99, 1), null),
        (count => Make(GiftType.HeroInventoryItem, 10030, count), "gear/swords/common"),
        (_ => Make(GiftType.Artifact, 510, 1), "gear/artifacts/plugs"),
        (count => Make(GiftType.ChallengePoint, ChallengesTO.BattlePass, count), "icon/ticket"),
        (count => Make(GiftType.MetaQuestDailyTokens, 0, count), "icon/day-token"),
        (_ => Make(GiftType.Border, 2, 1), "border/rope"),
        (count => Make((GiftType)99, 0, count), null),
    ];

    private int ended;

    /// <summary>Gold from both sources is a single sum, so it belongs to neither.</summary>
    [Fact]
    public void OnlyRewardsEarnedSolelyByMedalsAreMarked()
    {
        DropItemResponseTO chest = new() { chestId = 11, slots = [Make(Currency.Gold, 12), Make(GiftType.Card, 5, 2)] };
        DropItemResponseTO earned = new() { chestId = 11, medals = 8, slots = [Make(Currency.Gold, 14), Make(GiftType.Card, 1, 3)] };
        Assert.Equal([(26, false), (2, false), (3, true)],
            DropEntry.Of([chest, earned]).OrderBy(entry => entry.isForMedals).Select(entry => (entry.count, entry.isForMedals)));
        Assert.DoesNotContain(DropEntry.Of([earned]), entry => entry.isForMedals); // nothing to tell them from
    }

    [Fact]
    public void ClicksLeadThroughChestToSummary()
    {
        var own = HeroesManager.GetInfo(3)!.startSkills[0]!.clientId;
        Open(chest: 12, Make(Currency.Gold, 60), Make(GiftType.Soul, 2, 3), Make(GiftType.Card, own, 5), Make(GiftType.Emotion, 8, 1),
            Make(GiftType.Hero, 3, 1));
        foreach (var text in new[] { "Satchel", "A new emotion!", "Tinker" }) // his own card is included
        {
            Assert.Contains(text, driver.Dump());
            Assert.Equal(0, ended);
            driver.ClickAt(new(200, 200));
            driver.Run(4);
        }
        driver.Click("Take it");
        driver.Settle();
        Assert.Equal(1, ended);
        Assert.False(WindowSystem.IsOpen<OpenChestScreen>());
    }

    /// <summary>Whatever a small chest contains, one page shows it all: numbers, copies, and a new card beside them.</summary>
    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void ASmallChestIsOnePage(bool hasNewCard)
    {
        foreach (var card in (int[])(hasNewCard ? [1, 5] : []))
            SocialUtils.player.SetInfo(new()
            {
                updateMask = (long)ProfileRequestMask.Skills, skills = [new() { id = card, clientId = card, level = 1 }],
            });
        Open(chest: 12, Make(Currency.Gold, 60), Make(GiftType.Soul, 2, 3), Make(GiftType.Card, 1, 4), Make(GiftType.Card, 5, 2));
        driver.Run(6);
        Assert.All(["60", "x3", "x4", "Gust"], text => Assert.Contains(text, driver.Dump()));
        Assert.Equal(hasNewCard, driver.Dump().Contains("A new card!"));
        driver.Click("Take it");
        driver.Settle();
        Assert.Equal(1, ended);
    }

    /// <summary>The chest waits for a moment, so that the player can open it. Then its contents appear one after the other.</summary>
    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void LargeChestRevealsRewardsOneByOne(bool isOpenedByHand)
    {
        Open(chest: 13, Make(Currency.Gold, 160), Make(GiftType.Soul, 2, 5), Make(GiftType.Card, 5, 4));
        Assert.Contains("\"Open\"", driver.Dump());
        if (isOpenedByHand) driver.Click("Open");
        driver.Run(isOpenedByHand ? 2 : 4);
        foreach (var text in new[] { "+160", "+5", "Gust" })
        {
            driver.Run(3);
            Assert.Contains(text, driver.Dump());
            driver.Click("Next");
        }
        driver.Run(3);
        Assert.All(["160", "x5", "x4"], text => Assert.Contains(text, driver.Dump()));
        driver.Click("Take it");
        driver.Settle();
        Assert.Equal(1, ended);
    }

    /// <summary>
    /// A hero joins with some cards as gifts and others on loan. After the page about all four, a summary with only two would be confusing.
    /// </summary>
    [Fact]
    public void NewHeroIsRevealedWithoutCardSummary()
    {
        var own = HeroesManager.GetInfo(3)!.startSkills[0]!.clientId;
        Open(chest: 0, Make(GiftType.Card, own, 1), Make(GiftType.Hero, 3, 1));
        driver.Run(4);
        driver.Click("Welcome!");
        driver.Settle();
        Assert.Equal(1, ended);
    }

    /// <summary>Without a summary, a player who skips a step would otherwise miss heroes.</summary>
    [Fact]
    public void SkippingStillShowsEachNewHero()
    {
        Open(chest: 12, Make(GiftType.Hero, 1, 1), Make(GiftType.Hero, 2, 1), Make(GiftType.Hero, 3, 1));
        foreach (var name in new[] { "Marshal", "Icewright", "Tinker" })
        {
            driver.Key(Key.Escape);
            driver.Run(4);
            Assert.Contains(name, driver.Dump());
            Assert.DoesNotContain("Open all", driver.Dump());
        }
        driver.Click("Welcome!");
        driver.Settle();
        Assert.Equal(1, ended);
    }

    /// <summary>Players who have used a card as its hero's own wouldn't believe that it is new.</summary>
    [Theory]
    [InlineData("reveal/card-new", "A new card!")]
    [InlineData("reveal/card-for-all", "Now for all your heroes!")]
    [InlineData("reveal/hero", "Only for this hero so far")] // the other cards of the hero are for all heroes
    public void NewCardShowsWhichHeroesCanUseIt(string scene, string text)
    {
        Scene.Find(scene)!.Open(driver.stage, pictures);
        driver.Run(4);
        Assert.Contains(text, driver.Dump());
    }

    /// <summary>Players who skip the steps also read in the end what they have got. New players read about one thing at a time.</summary>
    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void EachRewardKindIsExplainedOnlyOnce(bool isNewcomer)
    {
        SocialUtils.player.features.SetData(isNewcomer ? 0 : 1L << (int)FeatureId.Season);
        Open(chest: 12, Make(Currency.Gold, 60), Make(Currency.Runes, 5), Make(GiftType.Card, 1, 2), Make(GiftType.Emotion, 8, 1));
        driver.ClickAt(new(200, 200));
        driver.Run(4);
        Assert.Equal((0, 0, 0), CountLessons());
        driver.Key(Key.Escape);
        driver.Run(4);
        Assert.Equal(isNewcomer ? (1, 0, 0) : (1, 1, 1), CountLessons());
        driver.Click("Take it");
        driver.Run(4);
        Open(chest: 12, Make(Currency.Gold, 600), Make(Currency.Runes, 50));
        driver.ClickAt(new(200, 200));
        driver.Run(4);
        Assert.Equal((0, 0, 0), CountLessons());

        (int gold, int runes, int cards) CountLessons()
        {
            var texts = WindowSystem.Current!.FindAllInChildren<TextComponent>().Select(text => text.text).ToArray();
            return (Count("Gold:"), Count("Runes:"), Count("Cards are"));
            int Count(string name) => texts.Count(text => text.Contains(name));
        }
    }

    /// <summary>With a gamepad "Open all" can be selected, but isn't at first.</summary>
    [Fact]
    public void GamepadDoesntSelectOpenAllAtFirst()
    {
        driver.SwitchToPad();
        Open(chest: 12, Make(Currency.Gold, 60), Make(GiftType.Soul, 2, 3), Make(GiftType.Emotion, 8, 1), Make(GiftType.Hero, 3, 1));
        driver.PressPad(PadButton.South);
        Assert.DoesNotContain("Take it", driver.Dump());
        driver.Run(4);
        driver.PressPad(PadButton.Right);
        Assert.Contains("Open all", WindowInput.Selected?.description);
        driver.PressPad(PadButton.South);
        driver.Run(4);
        Assert.Contains("Take it", driver.Dump());
    }

    [Fact]
    public void TakeButtonIsSelectedFirstForNewSkin()
    {
        SocialUtils.player.SetInfo(new() { updateMask = (long)ProfileRequestMask.Heroes, heroes = [new() { clientId = 1, level = 1 }] });
        driver.Key(Key.Down);
        Open(chest: 0, Make(GiftType.SkinHero, 1, 1));
        driver.Run(4);
        Assert.Contains("Take it", WindowInput.Selected?.description);
        driver.Key(Key.Up);
        Assert.Contains("Put it on", WindowInput.Selected?.description);
    }

    [Fact]
    public void RandomRevealsShowEveryRewardAndEndOnce()
    {
        var random = new Random(1);
        for (var round = 0; round < 1000; round++)
        {
            ended = 0;
            var expected = new HashSet<string>();
            var drops = Enumerable.Range(0, random.Next(4)).Select(_ => MakeDrop(random, expected)).ToArray();
            ChestsManager.OpenChestCustom(drops, callback: () => ended++);
            if (WindowSystem.Find<OpenChestScreen>() is not { } reveal)
            {
                Assert.Equal(1, ended);
                continue;
            }
            var seen = new HashSet<string>();
            for (var press = 0; reveal.isOnScreen; press++)
            {
                Assert.True(press < 500, $"round {round} never ends: {driver.Dump()}");
                Assert.Equal(0, ended);
                if (random.Next(2) == 0) driver.Run((float)random.NextDouble(), frameTime: 0.05f);
                var screen = driver.Dump();
                seen.UnionWith(expected.Where(picture => screen.Contains($" {picture}")));
                Press(random);
            }
            driver.Run(0.3f, frameTime: 0.05f);
            Assert.Equal(1, ended);
            Assert.True(expected.SetEquals(seen), $"round {round} has hidden {string.Join(", ", expected.Except(seen))}");
        }
    }

    [Fact]
    public void ManyResourcesDontCoverTakeButton()
    {
        Scene.Find("reveal/resources/many")!.Open(driver.stage, pictures);
        driver.Run(6);
        var texts = WindowSystem.Current!.FindAllInChildren<TextComponent>().Where(text => text.isActiveInTree).ToArray();
        var button = texts.Single(text => text.text == "Take it").placeOnStage;
        var numbers = texts.Where(text => text.text.StartsWith('+')).ToArray();
        Assert.Equal(13, numbers.Length);
        Assert.All(numbers, number => Assert.InRange(number.placeOnStage.yMax, 0, button.yMin));
    }

    /// <summary>Each of them would need a counter of its own in the main menu.</summary>
    [Fact]
    public void AtMostFourResourcesFlyFromSummary()
    {
        Open(chest: 12, [Make(Currency.Gold, 60), Make(Currency.Gems, 5), Make(Currency.Runes, 9), Make(GiftType.Glyph, 0, 2),
            .. Enumerable.Range(0, 4).Select(rarity => Make(GiftType.ArtifactShard, rarity, 2))]);
        for (var press = 0; press < 9 && !driver.Dump().Contains("Take it"); press++)
        {
            driver.ClickAt(new(200, 200));
            driver.Run(4);
        }
        driver.Click("Take it");
        driver.Run(0.6f);
        Assert.Equal(4, WindowSystem.Windows.OfType<ResourcesEffectScreen>().Count());
    }

    [Fact]
    public void RevealCallbackRunsWhenAllWindowsAreClosed()
    {
        Open(chest: 0, Make(GiftType.Hero, 3, 1));
        WindowSystem.HideAll();
        driver.Settle();
        Assert.Equal(1, ended);
    }

    /// <summary>
    /// A reward of seven coins needs no window for a player with five hundred, and neither do a few copies of a card that needs many more. But a
    /// chest is always opened visibly, unless its contents were already listed.
    /// </summary>
    [Fact]
    public void SmallRewardsOutsideChestsNeedNoRevealWindow()
    {
        ServerTables.instance.skillsCraft.data = new() { items = [new() { up = [new() { cards = 50 }] }] };
        SocialUtils.player.SetInfo(new()
        {
            updateMask = (long)(ProfileRequestMask.Skills | ProfileRequestMask.Resources), currencies = [new(Currency.Gold, 500)],
            skills = [new() { id = 1, clientId = 1, level = 1, cards = 12 }],
        });
        WindowSystem.Show<MainScreen>(screen => screen.OnParametersPass(pictures));
        driver.Settle();
        Open(chest: 0, Make(Currency.Gold, 7), Make(GiftType.Card, 1, 3));
        Assert.False(WindowSystem.IsOpen<OpenChestScreen>());
        Assert.Equal(1, ended);
        NotificationsManager.instance.UpdateTick(0);
        driver.Run(1);
        Assert.Contains("Gold: pays for", driver.Dump()); // explained, because it is the first gold

        Open(chest: 11, Make(Currency.Gold, 7), Make(GiftType.Card, 1, 3));
        Assert.True(WindowSystem.IsOpen<OpenChestScreen>());
    }

    [Fact]
    public void RewardDuringMatchIsRevealedInMenuAfterwards()
    {
        var match = new PlayedMatch();
        ChestsManager.OpenChestCustom([new() { slots = [Make(GiftType.Hero, 3, 1)] }], callback: () => ended++);
        match.driver.Run(1);
        Assert.False(WindowSystem.IsOpen<OpenChestScreen>());
        WindowSystem.Find<GameplayScreen>()!.QuitToMenu();
        WindowSystem.Show<MainScreen>(screen => screen.OnParametersPass(pictures));
        match.driver.Run(1);
        Assert.True(WindowSystem.IsOpen<OpenChestScreen>());
        Assert.Equal(0, ended);
    }

    private static DropItemResponseTO MakeDrop(Random random, HashSet<string> expected)
    {
        var chosen = Enumerable.Range(0, random.Next(5)).Select(_ => things[random.Next(things.Length)]).ToArray();
        expected.UnionWith(chosen.Select(thing => thing.picture).OfType<string>());
        return new() { chestId = random.Next(3) == 0 ? random.Next(11, 17) : 0, slots = [.. chosen.Select(thing => thing.make(random.Next(1, 40)))] };
    }

    private void Press(Random random)
    {
        switch (random.Next(12))
        {
            case 0:
                driver.Key(Key.Escape);
                break;
            case 1:
                driver.PressPad(PadButton.South);
                break;
            case 2:
                driver.Key(Key.Tab);
                break;
            case < 6:
                driver.Key(Key.Enter);
                break;
            case 6:
                driver.ClickAt(new(1180, 660)); // where "Open all" may be
                break;
            case 7:
                driver.ClickAt(new(640, 655));
                break;
            default:
                driver.ClickAt(new(random.Next(1280), random.Next(720)));
                break;
        }
    }

    private void Open(int chest, params CargoTO[] things)
    {
        ChestsManager.OpenChestCustom([new() { chestId = chest, slots = things }], callback: () => ended++);
        driver.Run(1);
    }
}
