using Game.Tests.Online;
using KX;
using KX.Engine;
using Stage.Input;
using Stage.Windows;
using Stage.Windows.Components;
using VL2.Database;
using VL2.Heroes;
using VL2.Menu;
using VL2.Notifications;
using VL2.Profiles;
using VL2.Rewards;
using VL2.ServerApi;

namespace Game.Tests.Heroes;

/// <summary>Pieces of two cells are put into a bag with each input device.</summary>
public sealed class BagTests : NewcomerTest
{
    private const int Hero = 1, Lunch = 10010, RareLunch = 10012, Sword = 10030;

    private readonly HeroInventoryScreen screen;

    public BagTests()
    {
        server.Change(player.serverUserId, person =>
        {
            person.gear = new() { [Lunch] = 4 };
            person.balance[Currency.Gold] = 500;
        });
        player.Refresh(ProfileRequestMask.Full);
        driver.Settle();
        screen = Open(Hero);
    }

    private static ProfileHeroInventory bag => player.GetHeroItem(Hero)!.heroInventory;

    private HeroInventoryComponent grid => screen.FindInChildren<HeroInventoryComponent>()!;

    private ButtonComponent tile => (ButtonComponent)driver.Find("gear/lunch/common");

    [Fact]
    public void PieceCanBeDraggedAndRotated()
    {
        driver.Drag(tile.placeOnStage.center, Between((2, 0), (2, 1)));
        Assert.Equal([new(Lunch, 2, 0)], bag.worn);
        driver.Press(Between((2, 0)));
        driver.Move(Between((2, 1)));
        driver.Run();
        driver.ClickAt(Between((2, 1)), button: 1);
        driver.Move(Between((2, 2), (3, 2)));
        driver.Run();
        driver.Release(Between((2, 2), (3, 2)));
        Assert.Equal([new(Lunch, 2, 2, 1)], bag.worn);
        screen.Hide();
        driver.Run(1);
        server.Change(player.serverUserId, person => Assert.Equal([new(Lunch, 2, 2, 1)], person.FindHero(Hero)!.gear));
    }

    [Fact]
    public void NewEffectLineOfPieceIsAnimated()
    {
        driver.Drag(tile.placeOnStage.center, Between((2, 0), (2, 1)));
        driver.Run(0.1f);
        var line = screen.FindInChildren<TextComponent>(part => part.text.Contains("Recruits"))!.FindInParents<ButtonComponent>()!;
        Assert.False(line.motion.isResting);
    }

    /// <summary>
    /// The player is told once that nothing is lost. The server receives the change when it is back, even though the page is closed by then.
    /// </summary>
    [Fact]
    public void ChangesInTheBagAreSentWhenTheServerIsBack()
    {
        server.isGone = true;
        driver.Drag(tile.placeOnStage.center, Between((2, 0), (2, 1)));
        RunWithNotices(7);
        Assert.Contains("The server doesn't answer", driver.Dump());
        RunWithNotices(10);
        Assert.DoesNotContain("The server doesn't answer", driver.Dump());
        driver.Drag(tile.placeOnStage.center, Between((0, 0), (0, 1)));
        screen.Hide();
        RunWithNotices(5);
        Assert.Equal(2, bag.worn.Count());
        WindowSystem.Show<MainScreen>(screen => screen.OnParametersPass(pictures));
        driver.Settle();
        Application.Close();
        driver.Settle();
        Assert.Contains("isn't saved yet", driver.Dump());
        driver.Click("Stay");
        server.isGone = false;
        RunWithNotices(10);
        Assert.Null(PendingBagChanges.Warn());
        server.Change(player.serverUserId, person => Assert.Equal(bag.worn.ToHashSet(), person.FindHero(Hero)!.gear.ToHashSet()));
        Assert.False(bag.isDirty);

        void RunWithNotices(float seconds)
        {
            for (; seconds > 0; seconds -= 0.5f)
            {
                PendingBagChanges.instance.UpdateTick(0.5f);
                NotificationsManager.instance.UpdateTick(0.5f);
                driver.Run(0.5f);
            }
        }
    }

    /// <summary>A finger that moves at once scrolls; one that rests on a piece for a moment picks it up.</summary>
    [Theory]
    [InlineData(0, false)]
    [InlineData(0.6f, true)]
    public void LongTouchPicksUpPieceInsteadOfScrolling(float seconds, bool isTaken)
    {
        var from = tile.placeOnStage.center;
        driver.Touch(from);
        driver.Run(seconds);
        driver.Slide(from + new Vector2(0, 60));
        Assert.Equal(isTaken, bag.held != null);
        driver.Lift(from + new Vector2(0, 60));
    }

    /// <summary>Otherwise one of the two heroes would lose all moves when the server is back.</summary>
    [Fact]
    public void TheLastPieceGoesIntoOneBagOnly()
    {
        server.Change(player.serverUserId, person => person.gear = new() { [Lunch] = 1 });
        player.Refresh(ProfileRequestMask.Full);
        driver.Settle();
        server.isGone = true;
        driver.Drag(tile.placeOnStage.center, Between((2, 0), (2, 1)));
        Assert.Single(bag.worn);
        Assert.False(player.GetHeroItem(2)!.heroInventory.PutIn(HeroInventoryManager.Find(Lunch)!));
    }

    /// <summary>The server has made the change, and the player has continued meanwhile.</summary>
    [Fact]
    public void LostResponseDoesntUndoBagChanges()
    {
        server.losesAnswers = true;
        driver.Drag(tile.placeOnStage.center, Between((2, 0), (2, 1)));
        driver.Run(4);
        driver.Drag(Between((2, 0)), Between((0, 0), (0, 1)));
        server.losesAnswers = false;
        driver.Run(8);
        var worn = Assert.Single(bag.worn);
        server.Change(player.serverUserId, person => Assert.Equal([worn], person.FindHero(Hero)!.gear));
    }

    /// <summary>The server refuses a move while the player holds the piece that is put back.</summary>
    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void ARefusedMoveRemovesThePieceFromTheHand(bool withKeys)
    {
        server.Change(player.serverUserId, person => (person.gear, person.FindHero(Hero)!.gear) = (new() { [Sword] = 1 }, [new(Lunch, 0, 0)]));
        player.Refresh(ProfileRequestMask.Full);
        driver.Run(1);
        var pictures = CountPictures();
        var response = new TaskCompletionSource();
        (server.silence, server.interrupt) = (response.Task, path => path == Calls.Gear.Sync.path ? """{"error":{"code":"VALIDATION"}}""" : null);
        driver.Drag(driver.Find("gear/swords/common").placeOnStage.center, Between((1, 2), (2, 2)));
        Assert.True(bag.isDirty);
        driver.Run(4);
        if (withKeys)
        {
            WindowInput.Select(grid);
            driver.Key(Key.Enter);
        }
        else
        {
            driver.Press(Between((0, 0)));
            driver.Move(Between((2, 2)));
        }
        driver.Run();
        Assert.NotNull(bag.held);
        response.SetResult();
        driver.WaitUntil(() => bag.held == null);
        if (!withKeys) driver.Release(Between((2, 2)));
        driver.Settle();
        Assert.Equal(pictures, CountPictures());
        Assert.Equal([new(Lunch, 0, 0)], bag.worn);

        int CountPictures() => screen.FindAllInChildren<GearPictureComponent>().Count(picture => picture.isActiveInTree);
    }

    [Fact]
    public void HeldPieceIsReturnedWhenPageCloses()
    {
        driver.Press(tile.placeOnStage.center);
        driver.Move(Between((2, 2)));
        driver.Run();
        Assert.Equal(3, bag.CountStored(Lunch));
        screen.Hide();
        driver.Run(1);
        Assert.Equal((null, 4), (bag.held, bag.CountStored(Lunch)));
    }

    [Fact]
    public void PieceCanBePlacedWithKeys()
    {
        WindowInput.Select(tile);
        driver.Key(Key.Enter);
        driver.Key(Key.Space);
        for (var i = 0; i < 2; i++) driver.Key(Key.Right);
        driver.Key(Key.Down);
        driver.Key(Key.Enter);
        Assert.Equal([new(Lunch, 1, 2, 1)], bag.worn);
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void BackKeyReturnsHeldPieceToItsPlace(bool withPad)
    {
        driver.Drag(tile.placeOnStage.center, Between((0, 0), (0, 1)));
        WindowInput.Select(grid);
        driver.Key(Key.Enter);
        driver.Key(Key.Space);
        driver.Key(Key.Down);
        Assert.NotNull(bag.held);
        if (withPad) driver.PressPad(PadButton.East);
        else driver.Key(Key.Escape);
        Assert.Null(bag.held);
        Assert.Equal([new(Lunch, 0, 0)], bag.worn);
        Assert.Same(screen, WindowSystem.Current);
    }

    /// <summary>On its card a piece can be merged or taken apart. The card also explains why a hero can't wear it.</summary>
    [Fact]
    public void KeysOpenTheCardOfAPiece()
    {
        server.Change(player.serverUserId, person => person.gear = new() { [Lunch] = 1, [RareLunch] = 1 });
        player.Refresh(ProfileRequestMask.Full);
        driver.Settle();
        WindowInput.Select(tile);
        driver.Key(Key.C);
        AssertCard("Common · Lunch");
        driver.PressPad(PadButton.North);
        AssertCard("Common · Lunch");
        WindowInput.Select(driver.Find("gear/lunch/rare"));
        driver.Key(Key.Enter);
        AssertCard("For heroes from level 5 on");

        void AssertCard(string text)
        {
            driver.Settle();
            Assert.Contains(text, driver.Dump());
            driver.Key(Key.Escape);
            driver.Settle();
            Assert.Same(screen, WindowSystem.Current);
        }
    }

    [Fact]
    public void ButtonsPutPieceIntoBagAndTakeItOut()
    {
        driver.Click(tile);
        driver.Settle();
        driver.Click("Put it in");
        driver.Settle();
        var worn = Assert.Single(bag.worn);
        Assert.Equal(3, bag.CountStored(Lunch));
        driver.ClickAt(Between((worn.row, worn.column)));
        driver.Run(4); // time for the server to answer
        driver.Click("Take it out");
        driver.Settle();
        Assert.Equal((0, 4), (bag.worn.Count(), bag.CountStored(Lunch)));
        screen.Hide();
        driver.Run(1);
        Assert.Equal(0, player.userStorage.GetNewCounter()); // it isn't new, since the player had it all the time
    }

    [Fact]
    public void AnArtifactThatIsWornCanBeTakenApart()
    {
        var forged = new ForgedArtifact { clientId = ForgedArtifact.FirstNumber, slotType = ArtifactSlotType.Weapon, card = 1, factor = 0.9f };
        server.Change(player.serverUserId, person => (person.forged, person.FindHero(Hero)!.gear) = ([forged], [new(forged.clientId, 0, 0)]));
        player.Refresh(ProfileRequestMask.Full);
        driver.Settle();
        driver.ClickAt(Between((0, 0)));
        driver.Settle();
        driver.Click("Take apart: +1");
        driver.Settle();
        driver.Click("Take apart");
        driver.Run(2);
        Assert.Equal((0, 0, 1), (bag.worn.Count(), player.forged.Length, player.forge.CountShards(HeroInventoryItemRarity.COMMON)));
    }

    [Fact]
    public void PuttingPieceIntoFullBagIsRefused()
    {
        server.Change(player.serverUserId, person => person.gear = new() { [Lunch] = HeroInventoryGrid.Rows * HeroInventoryGrid.Columns });
        player.Refresh(ProfileRequestMask.Full);
        driver.Settle();
        while (bag.PutIn(HeroInventoryManager.Find(Lunch)!)) { }
        driver.Settle();
        var before = bag.worn.ToArray();
        Assert.NotEmpty(before);
        driver.Click(tile);
        driver.Settle();
        driver.Click("Put it in");
        driver.Settle();
        Assert.Contains("There is no free place", driver.Dump());
        Assert.Equal(before, bag.worn);
    }

    /// <summary>Artifacts for cards that aren't in the deck would only take up space.</summary>
    [Fact]
    public void AutomaticPackingIgnoresArtifactsForCardsOutsideDeck()
    {
        var card = player.GetHeroItem(Hero)!.skills.GetCard(0)!.clientId;
        var other = HeroInventoryManager.gear.all.OfType<ArtifactInfo>().First(artifact => artifact.IsFor(Hero)
            && artifact.slotType == ArtifactSlotType.Weapon && !player.GetHeroItem(Hero)!.skills.CanUse(artifact)).clientId;
        server.Change(player.serverUserId, person =>
        {
            person.FindHero(Hero)!.level = 30;
            person.gear = new() { [other] = 1 };
        });
        Lay();
        Assert.Empty(bag.worn);

        var forged = new ForgedArtifact { clientId = ForgedArtifact.FirstNumber, slotType = ArtifactSlotType.Weapon, card = card, factor = 0.9f };
        server.Change(player.serverUserId, person => (person.forged, person.gear) = ([forged], new() { [other] = 1, [forged.clientId] = 1 }));
        Lay();
        Assert.Equal(forged.clientId, Assert.Single(bag.worn).clientId);

        void Lay()
        {
            player.Refresh(ProfileRequestMask.Full);
            driver.Settle();
            driver.Click("Pack for me");
        }
    }

    [Fact]
    public void BagKeepsItsSizeWhenEffectsAreListedBelow()
    {
        int[] kinds = [.. HeroInventoryManager.gear.all.Where(item => item is { rarity: HeroInventoryItemRarity.COMMON } and not ArtifactInfo)
            .Select(item => item.clientId)];
        server.Change(player.serverUserId, person => person.gear = kinds.ToDictionary(kind => kind, _ => 1));
        player.Refresh(ProfileRequestMask.Full);
        driver.Settle();
        var bounds = grid.placeOnStage;
        driver.Click("Pack for me");
        driver.Settle();
        Assert.True(bag.worn.Count() > 2);
        Assert.Equal(bounds, grid.placeOnStage);
    }

    /// <summary>The server would refuse it, together with all other moves in the bag.</summary>
    [Theory]
    [InlineData(4, false)]
    [InlineData(5, true)]
    public void AutomaticPackingChecksHeroLevelForForgedArtifacts(int level, bool isWorn)
    {
        var forged = new ForgedArtifact
        {
            clientId = ForgedArtifact.FirstNumber, rarity = HeroInventoryItemRarity.RARE, slotType = ArtifactSlotType.Weapon, factor = 0.9f,
            card = player.GetHeroItem(Hero)!.skills.GetCard(0)!.clientId,
        };
        server.Change(player.serverUserId, person =>
        {
            person.FindHero(Hero)!.level = level;
            (person.forged, person.gear) = ([forged], new() { [forged.clientId] = 1, [Lunch] = 1 });
        });
        player.Refresh(ProfileRequestMask.Full);
        driver.Settle();
        driver.Click("Pack for me");
        driver.Run(4);
        server.Change(player.serverUserId, person =>
        {
            var worn = person.FindHero(Hero)!.gear.Select(item => item.clientId).ToArray();
            Assert.Equal((true, isWorn), (worn.Contains(Lunch), worn.Contains(forged.clientId)));
        });
    }

    [Fact]
    public void ThreeEqualPiecesMergeIntoBetterOne()
    {
        driver.Click(tile);
        driver.Settle();
        driver.Click(WindowSystem.Current!.FindInChildren<CostButtonComponent>()!);
        driver.Run(2);
        Assert.Equal((1, 1, 450), (bag.CountStored(Lunch), bag.CountStored(Lunch + 1), player.resources.gold));
        Assert.Contains("Bread and Butter", driver.Dump());
    }

    [Fact]
    public void PieceShowsPreferredNeighboursAndRequiredLevel()
    {
        server.Change(player.serverUserId, person => person.gear = new() { [RareLunch] = 1 });
        player.Refresh(ProfileRequestMask.Full);
        driver.Settle();
        driver.Click("gear/lunch/rare");
        driver.Settle();
        Assert.Contains("Rare · Lunch", driver.Dump());
        Assert.Contains("Boots, Swords, Helmets", driver.Dump());
        Assert.Contains("For heroes from level 5 on", driver.Dump());
    }

    /// <summary>The newest piece is first at once, instead of jumping there when the server answers.</summary>
    [Fact]
    public void PieceTakenOutOfBagIsListedFirstAtOnce()
    {
        server.Change(player.serverUserId, person => (person.gear, person.gearTimes) = (new() { [Lunch] = 1, [Sword] = 1 }, new() { [Sword] = 1 }));
        player.Refresh(ProfileRequestMask.Full);
        driver.Settle();
        driver.Click(tile);
        driver.Settle();
        driver.Click("Put it in");
        driver.Run(4);
        var worn = Assert.Single(bag.worn);
        driver.ClickAt(Between((worn.row, worn.column)));
        driver.Settle();
        driver.Click("Take it out");
        driver.Run(0.1f);
        var bounds = tile.placeOnStage;
        Assert.True(bounds.x < driver.Find("gear/swords/common").placeOnStage.x);
        driver.Run(4);
        Assert.Equal(bounds, tile.placeOnStage);
    }

    [Fact]
    public void KindFilterHidesOtherPieces()
    {
        driver.Click(screen.FindInChildren<MultiSelectComponent>()!);
        driver.Click("Badges");
        Assert.Contains("Nothing of this kind lies here.", driver.Dump());
        driver.Click("Lunch, Soups"); // of several pieces of a kind any will do
        Assert.True(tile.isActiveInTree);
    }

    [Fact]
    public void RarityFilterCombinesSelectedRarities()
    {
        driver.Click(screen.FindAllInChildren<MultiSelectComponent>().Last());
        driver.Click("Rare");
        Assert.Contains("Nothing of this kind lies here.", driver.Dump());
        driver.Click("Common");
        Assert.True(tile.isActiveInTree);
    }

    /// <summary>A piece that only another hero can wear stays marked as new until the player opens that hero's bag.</summary>
    [Fact]
    public void OpeningBagKeepsNewMarksOfOtherHeroes()
    {
        OpenFromStart(FeatureId.PlayerLevel); // beginners only see their leader
        const int other = 2;
        var (own, others) = (FindOnlyFor(Hero, other), FindOnlyFor(other, Hero));
        screen.Hide();
        server.Change(player.serverUserId, person =>
        {
            person.heroes.ForEach(hero => hero.level = 30);
            person.gear = new() { [own] = 1, [others] = 1 };
        });
        player.Refresh(ProfileRequestMask.Full);
        driver.Settle();
        var visit = Open(Hero);
        Assert.Equal((1, 1), CountNew());
        driver.PressPad(PadButton.RightShoulder); // switches to the other hero
        Assert.Equal((0, 1), CountNew());
        visit.Hide();
        Assert.Equal((0, 0), CountNew());

        (int own, int others) CountNew() => (player.userStorage.GetNewCount(own), player.userStorage.GetNewCount(others));

        static int FindOnlyFor(int hero, int other)
            => HeroInventoryManager.gear.all.First(item => item.IsFor(hero) && !item.IsFor(other)).clientId;
    }

    private HeroInventoryScreen Open(int hero)
    {
        var screen = WindowSystem.Show<HeroInventoryScreen>(screen => screen.OnParametersPass(pictures, hero))!;
        driver.Settle();
        return screen;
    }

    /// <summary>The centre of these cells.</summary>
    private Vector2 Between(params (int row, int column)[] cells)
        => grid.placeOnStage.position
            + cells.Aggregate(Vector2.zero, (sum, cell) => sum + grid.GetCellBounds(new(cell.row, cell.column)).center) / cells.Length;
}
