using Game.Tests.Gameplay;
using Game.Tests.Online;
using Stage.Input;
using Stage.Windows;
using VL2.Gameplay;
using VL2.Menu;
using VL2.Rewards;
using VL2.ServerApi;
using static VL2.ServerApi.DropItemResponseTO;

namespace Game.Tests.Rewards;

public sealed class RevealTests : OnlineTest<PlayedServer>
{
    /// <summary>All that a server can put into a drop, and the picture by which a player knows that they have got it. Without one there is nothing to see.</summary>
    private static readonly (Action<DropItemResponseTO, int> add, string? picture)[] things =
    [
        ((drop, count) => drop.currencies = [.. drop.currencies ?? [], new(Currency.Gold, count)], "icon/coin"),
        ((drop, count) => drop.currencies = [.. drop.currencies ?? [], new(Currency.Gems, count)], "icon/gem"),
        ((drop, count) => drop.currencies = [.. drop.currencies ?? [], new(Currency.Runes, 0)], null),
        ((drop, count) => drop.currencies = [.. drop.currencies ?? [], new((Currency)99, count)], null),
        ((drop, count) => drop.souls = [.. drop.souls ?? [], new() { heroId = 2, count = count }], "hero/icewright"),
        ((drop, count) => drop.souls = [.. drop.souls ?? [], new() { heroId = 99, count = count }], null),
        ((drop, count) => drop.cards = [.. drop.cards ?? [], new() { skillId = 5, count = count }], "skill/gust"),
        ((drop, count) => drop.cards = [.. drop.cards ?? [], new() { skillId = 7, burntCount = count }], "skill/tunnel"),
        ((drop, count) => drop.cards = [.. drop.cards ?? [], new() { skillId = 999, count = count }], null),
        ((drop, _) => drop.emotions = [new() { id = 8 }], "emotion/astonished"),
        ((drop, count) => drop.heroes = [.. drop.heroes ?? [], 3], "hero/tinker"),
        ((drop, count) => drop.heroes = [.. drop.heroes ?? [], 99], null),
        ((drop, count) => drop.challengePoints = [new() { challengeId = ChallengesTO.BattlePass, count = count }], "icon/ticket"),
        ((drop, count) => drop.metaQuestDailyTokens = count, "icon/day-token"),
        ((drop, count) => (drop.currencies, drop.cards, drop.heroes) = (drop.currencies ?? [], drop.cards ?? [], drop.heroes ?? []), null),
    ];

    private int ended;

    public RevealTests() => GameContent.Load();

    [Fact]
    public void EachPressLeadsOnUntilTheSumIsTaken()
    {
        Open(new DropItemResponseTO
        {
            chestId = 12, currencies = [new(Currency.Gold, 60)], souls = [new SoulTO { heroId = 2, count = 3 }], cards = [new CardTO { skillId = 1, count = 5 }], heroes = [3],
        });
        foreach (var text in new[] { "Satchel", "+60", "+3", "+5", "Tinker" })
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

    [Fact]
    public void WhateverComesAndWhateverIsPressedItEndsOnceWhenAllWasSeen()
    {
        var chance = new Random(1);
        for (var round = 0; round < 1000; round++)
        {
            ended = 0;
            var expected = new HashSet<string>();
            var drops = Enumerable.Range(0, chance.Next(4)).Select(_ => MakeDrop(chance, expected)).ToArray();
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
                if (chance.Next(2) == 0) driver.Run((float)chance.NextDouble(), frameTime: 0.05f);
                var screen = driver.Dump();
                seen.UnionWith(expected.Where(picture => screen.Contains($" {picture}")));
                Press(chance);
            }
            driver.Run(0.3f, frameTime: 0.05f);
            Assert.Equal(1, ended);
            Assert.True(expected.SetEquals(seen), $"round {round} has hidden {string.Join(", ", expected.Except(seen))}");
        }
    }

    [Fact]
    public void WhoeverWaitsHearsOfItAlsoWhenAllWindowsAreClosed()
    {
        Open(new DropItemResponseTO { heroes = [3] });
        WindowSystem.HideAll();
        driver.Settle();
        Assert.Equal(1, ended);
    }

    [Fact]
    public void WhatComesDuringAMatchIsShownInTheMenuAfterwards()
    {
        var match = new PlayedMatch();
        ChestsManager.OpenChestCustom([new() { heroes = [3] }], callback: () => ended++);
        match.driver.Run(1);
        Assert.False(WindowSystem.IsOpen<OpenChestScreen>());
        WindowSystem.Find<GameplayScreen>()!.QuitToMenu();
        WindowSystem.Show<MainScreen>(screen => screen.OnParametersPass(GameContent.Load()));
        match.driver.Run(1);
        Assert.True(WindowSystem.IsOpen<OpenChestScreen>());
        Assert.Equal(0, ended);
    }

    private static DropItemResponseTO MakeDrop(Random chance, HashSet<string> expected)
    {
        var drop = new DropItemResponseTO { chestId = chance.Next(3) == 0 ? chance.Next(11, 17) : 0 };
        for (var count = chance.Next(5); count > 0; count--)
        {
            var (add, picture) = things[chance.Next(things.Length)];
            add(drop, chance.Next(1, 40));
            if (picture != null) expected.Add(picture);
        }
        return drop;
    }

    private void Press(Random chance)
    {
        switch (chance.Next(12))
        {
            case 0:
                driver.Key(Key.Escape);
                break;
            case 1:
                driver.Pad(PadButton.South);
                break;
            case 2:
                driver.Key(Key.Tab);
                break;
            case < 6:
                driver.Key(Key.Enter);
                break;
            case 6:
                driver.ClickAt(new(1180, 660)); // where "open all" may be
                break;
            case 7:
                driver.ClickAt(new(640, 655));
                break;
            default:
                driver.ClickAt(new(chance.Next(1280), chance.Next(720)));
                break;
        }
    }

    private void Open(params DropItemResponseTO[] drops)
    {
        ChestsManager.OpenChestCustom(drops, callback: () => ended++);
        driver.Run(1);
    }
}
