using Game.Tests.Online;
using Stage.Windows;
using Stage.Windows.Components;
using Stage.Windows.Layout;
using VL2.Database;
using VL2.Heroes;
using VL2.Menu;
using VL2.Profiles;
using VL2.Rewards;
using VL2.ServerApi;

namespace Game.Tests.Rewards;

public sealed class RewardItemTests : OnlineTest<FakeServer>
{
    [Theory]
    [InlineData(GiftType.Gold, 0, 2500, "Gold", "2,500")]
    [InlineData(GiftType.Soul, 0, 3, "Souls", "x3")] // of a random hero
    [InlineData(GiftType.Soul, 4, 3, "Souls", "x3")]
    [InlineData(GiftType.Card, 2, 3, "Cold Ring", "x3")]
    [InlineData(GiftType.Hero, 5, 1, "Stormcaller", "Stormcaller")]
    [InlineData(GiftType.ArtifactShard, 2, 3, "Rare shards", "x3")]
    [InlineData(GiftType.Rating, 0, -4, "Rating", "-4")]
    [InlineData(GiftType.EventPass, ChallengesTO.BattlePass, 0, "Season pass", "Season pass")]
    [InlineData(GiftType.EventPass, 14, 0, "Second helping", "Second helping")]
    [InlineData(GiftType.NEW_CARD, 0, 0, "Surprise", "0")] // known only to a newer version of the game
    public void EachRewardHasNameAndAmount(GiftType type, int id, int value, string title, string caption)
    {
        var resource = GameResourcesManager.Get(id, type, value);
        Assert.Equal((title, caption), (resource.GetTitle(), resource.GetCaption()));
    }

    [Fact]
    public void ClickClaimsReadyRewardOrExplainsIt()
    {
        var taken = 0;
        var item = Show(CraftManager.MakeCargo(GiftType.Card, 2, 3));
        item.SetInfo(item.cargo!, RewardState.Ready, () => taken++);
        driver.Click(item);
        driver.Settle();
        Assert.Equal(1, taken);
        Assert.DoesNotContain("freeze", driver.Dump());

        item.SetInfo(item.cargo!, RewardState.Far, () => taken++);
        driver.Click(item);
        driver.Settle();
        Assert.Equal(1, taken);
        Assert.Contains("freeze", driver.Dump());
        driver.ClickAt(new(1200, 700));
        driver.Settle();
        Assert.DoesNotContain("freeze", driver.Dump());
    }

    /// <summary>A press claims the reward, so only the tooltip can explain it.</summary>
    [Fact]
    public void ATooltipExplainsAReadyReward()
    {
        var item = Show(CraftManager.MakeCargo(GiftType.Card, 2, 3));
        item.SetInfo(item.cargo!, RewardState.Ready, () => Assert.Fail("Nobody has pressed"));
        driver.Move(item.placeOnStage.center);
        driver.Run(0.6f);
        Assert.Contains("Cold Ring", driver.Dump());
        Assert.Contains("freeze", driver.Dump());
    }

    /// <summary>Chests can contain some long before the smith opens.</summary>
    [Fact]
    public void RewardsForLaterFeaturesSayWhenTheyAreUseful()
    {
        var shards = GameResourcesManager.Get(0, GiftType.ArtifactShard, 1);
        var use = shards.GetDescription();
        SocialUtils.player.features.SetData(0, [new() { clientId = (int)FeatureId.Forge, matchesLeft = 14 }]);
        Assert.StartsWith(use, shards.GetDescription());
        Assert.EndsWith("Battles to go:\u00a014", shards.GetDescription());
    }

    [Theory]
    [InlineData(1, false)] // comes with its hero
    [InlineData(108, true)]
    public void OnlyWonPortraitsShowTheirRarity(int portrait, bool isWon)
    {
        driver.Click(Show(CraftManager.MakeCargo(GiftType.Avatar, portrait, 1)));
        driver.Settle();
        Assert.Equal(isWon, driver.Dump().Contains("\"Uncommon\""));
    }

    /// <summary>Rewards that the player can't use are shown as gold at once, whatever the tables say.</summary>
    [Fact]
    public void UselessRewardsAreShownAsGold()
    {
        var (souls, copies, border)
            = (CraftManager.MakeCargo(GiftType.Soul, 3, 5), CraftManager.MakeCargo(GiftType.Card, 0, 1), GiftKinds.Make(GiftType.Border, 4, 1));
        ServerTables.instance.chests.data = new()
        {
            chestConfigs = [new() { clientId = 13, gold = new() { chance = 100, min = 100, max = 200 }, cards = new() { min = 10, max = 10 } }],
        };
        var road = new HeroTrophyRoad(new() { points = 50, ranks = [new() { rewards = [new() { cargoFreeTaken = true }, new()] }] },
            new() { ranks = [new() { steps = [new() { cargoFree = border }, new() { cargoFree = souls }] }] });
        SocialUtils.player.SetInfo(new()
        {
            updateMask = (long)ProfileRequestMask.Surplus,
            surplus = new() { gold = new() { [GiftKinds.GetKey(souls)] = 10, [GiftKinds.GetKey(copies)] = 2, [GiftKinds.GetKey(border)] = 60 } },
        });
        Assert.Equal(new CurrencyTO(Currency.Gold, 50), Assert.Single(road.GetReady()).currency);
        Assert.Same(border, road.ranks[0].steps[0].GetReward(withPass: false)); // already claimed from there
        driver.Click(Show(CraftManager.MakeCargo(GiftType.Chest, 13, 1)));
        driver.Settle();
        Assert.Contains("\"120–220\"", driver.Dump().Replace(TextComponent.Hyphen, "–"));
        Assert.DoesNotContain("\"10\"", driver.Dump());
    }

    [Fact]
    public void AChestTellsWhatItCanHold()
    {
        ServerTables.instance.chests.data = new()
        {
            chestConfigs =
            [
                new() { clientId = 13, league = 5, gold = new() { chance = 100, min = 900, max = 900 } },
                new()
                {
                    clientId = 13, gold = new() { chance = 100, min = 100, max = 200 }, gems = new() { chance = 50, min = 2, max = 5 },
                    runes = new() { chance = 100 }, shards = [new(), new() { chance = 100, min = 1, max = 1 }],
                    cards = new() { min = 10, max = 10, newCards = new() { firstCardChance = 70, pool = [new() { skills = [2, 8] }] } },
                },
            ],
        };
        SocialUtils.player.passiveSkills.SetInfo(new()
        {
            skills = [.. Enum.GetValues<PassiveSkill>()
            .Select(skill => skill == PassiveSkill.Chest_Gold ? 3 : 0)]
        });
        SocialUtils.player.SetInfo(new() { updateMask = (long)ProfileRequestMask.Skills, skills = [new() { id = 1, clientId = 2, level = 1 }] });
        driver.Click(Show(CraftManager.MakeCargo(GiftType.Chest, 13, 1)));
        driver.Settle();
        var shown = driver.Dump().Replace(TextComponent.Hyphen, "–");
        foreach (var text in new[] { "\"115–230\"", "\"0–5\"", "\"10\"", "New card: 70%" }) Assert.Contains(text, shown);
        Assert.Contains("icon/shard-uncommon", shown);
        Assert.DoesNotContain("icon/rune", shown);
        Assert.DoesNotContain("Cold Ring", shown); // the player has this card already
        driver.Click("Chains");
        driver.Settle();
        Assert.Contains(GameResourcesManager.Get(8, GiftType.Card).GetDescription(), driver.Dump());
        Assert.DoesNotContain("New card: 70%", driver.Dump());
    }

    [Fact]
    public void GearChestLinksToListOfAllGear()
    {
        ServerTables.instance.chests.data = new() { chestConfigs = [new() { clientId = 15, inventory = new() }] };
        WindowSystem.Show<MainScreen>(screen => screen.OnParametersPass(pictures));
        driver.Click(Show(CraftManager.MakeCargo(GiftType.Chest, 15, 1)));
        driver.Settle();
        driver.Click("All gear");
        driver.Settle();
        Assert.IsType<HeroInventoryItemsInfoScreen>(WindowSystem.Current);
    }

    private RewardItemComponent Show(CargoTO cargo)
    {
        var item = WindowSystem.Show<Shelf>()!.item;
        item.SetInfo(cargo);
        driver.Settle();
        return item;
    }

    private sealed class Shelf : LayoutWindow
    {
        public readonly RewardItemComponent item = new();

        protected override void BuildLayout(UiBuilder ui) => ui.Root(ui.Stack(item.Align(Align.Center)));
    }
}
