using KX;
using Stage.Scene;
using Stage.Texts;
using Stage.Windows;
using VL2.Database.Map.TutorialActions;
using VL2.Gallery.Scenes.Battle;
using VL2.Gameplay;
using VL2.Gameplay.HUD;
using VL2.Gameplay.Modules.Gameplay;

namespace Gameplay.Tests.HUD;

public sealed class FirstTimeHintsTests : IDisposable
{
    public void Dispose() => FixedWeather.Choose("");

    [Fact]
    public void ADangerIsExplainedWhenItComesForTheFirstTime()
    {
        PlayerPrefs.SetBool("Battle.Knows.Blizzard", false);
        FixedWeather.Choose("blizzard");
        Assert.True(IsExplained());
        Assert.False(IsExplained());

        static bool IsExplained()
        {
            var match = new PlayedMatch();
            match.driver.Run(4);
            return match.driver.Dump().Contains(Localization.Get("Sight|Blizzard"));
        }
    }

    /// <summary>In winter the river is frozen, so it slows nobody down.</summary>
    [Theory]
    [InlineData("clear", true)]
    [InlineData("snow", false)]
    public void FordIsExplainedWhenArmyReachesItUnlessFrozen(string weather, bool isDeep)
    {
        PlayerPrefs.SetBool("Battle.Knows.Ford", false);
        FixedWeather.Choose(weather);
        var match = new PlayedMatch();
        match.driver.Run(5);
        Assert.DoesNotContain("A ford!", match.driver.Dump());
        match.me.MoveUnits([match.points[2]], match.points[10], 1);
        match.driver.Run(4);
        Assert.Equal(isDeep, match.driver.Dump().Contains("A ford! In the water everybody is 38% slower."));
    }

    [Fact]
    public void LevelLossIsExplainedAtFirstCapture()
    {
        PlayerPrefs.SetBool("Battle.Knows.Floors", false);
        var match = new PlayedMatch();
        match.points[5].baseModule.SetLevel(3);
        match.driver.Run(5);
        Assert.DoesNotContain(Localization.Get("Sight|Floors"), match.driver.Dump());
        match.points[5].capture.Catch(match.me);
        match.driver.Run(2);
        Assert.Contains(Localization.Get("Sight|Floors"), match.driver.Dump());
    }

    [Fact]
    public void GreatWormIsExplainedWhenItHitsThePlayer()
    {
        PlayerPrefs.SetBool("Battle.Knows.GreatWorm", false);
        var match = new PlayedMatch();
        match.driver.Run(5);
        match.Cast(match.points[0].owner, "great-worm", match.points[6].position);
        match.driver.Run(4);
        Assert.DoesNotContain(Localization.Get("Sight|GreatWorm"), match.driver.Dump());
        match.Cast(match.points[6].owner, "great-worm", match.points[0].position);
        match.driver.Run(2);
        Assert.Contains(Localization.Get("Sight|GreatWorm"), match.driver.Dump());
    }

    [Theory]
    [InlineData("mesmerise", "Mesmerise")]
    [InlineData("panic", "Panic")]
    public void AnOddSkillIsExplainedOnlyToWhoSuffersFromIt(string card, string topic)
    {
        PlayerPrefs.SetBool($"Battle.Knows.{topic}", false);
        var match = new PlayedMatch();
        var (text, enemy) = (Localization.Get($"Sight|{topic}"), match.points.Find(point => point.owner != match.me && !point.owner.info.isNeutral)!);
        match.driver.Run(5);
        match.Cast(match.me, card, enemy.position);
        match.driver.Run(1);
        Assert.DoesNotContain(text, match.driver.Dump());
        match.Cast(enemy.owner, card, match.points[0].position);
        match.driver.Run(1);
        Assert.Contains(text, match.driver.Dump());
    }

    [Fact]
    public void SandStormHintWaitsForCurrentHint()
    {
        foreach (var topic in new[] { "Star", "SandStorm" }) PlayerPrefs.SetBool($"Battle.Knows.{topic}", false);
        var match = new PlayedMatch();
        var (text, enemy) = (Localization.Get("Sight|SandStorm"), match.points.Find(point => point.owner != match.me && !point.owner.info.isNeutral)!);
        match.driver.Run(5);
        match.me.morale.SetMoraleLevel(1.5f, match.points[4]);
        match.me.MoveUnits([match.points[0]], enemy, 1);
        match.driver.Run(1);
        match.Cast(enemy.owner, "sand-storm", match.points[0].position);
        match.driver.Run(5);
        Assert.DoesNotContain(text, match.driver.Dump());
        match.driver.Run(6);
        Assert.Contains(text, match.driver.Dump());
    }

    [Fact]
    public void SkillTheftIsExplainedToCasterOfStolenSkill()
    {
        PlayerPrefs.SetBool("Battle.Knows.StickyFingers", false);
        var match = new PlayedMatch();
        match.driver.Run(4);
        match.me.SetEnergyLevel(1000);
        match.me.ActivateSkillElement(0, 0, match.points[0].position);
        match.driver.Run(1);
        Assert.DoesNotContain(Localization.Get("Sight|StickyFingers"), match.driver.Dump());
        Assert.True(match.battle.skills.theft.StealSkill(match.battle.players.players[1], 1));
        match.driver.Run(1);
        Assert.Contains(Localization.Get("Sight|StickyFingers"), match.driver.Dump());
    }

    [Fact]
    public void PaperSoldiersAreExplainedOnlyOnceTheyAreGone()
    {
        PlayerPrefs.SetBool("Battle.Knows.PaperArmy", false);
        var match = new PlayedMatch();
        var enemy = match.points.Find(point => point.owner != match.me && !point.owner.info.isNeutral)!;
        match.driver.Run(4);
        match.Cast(enemy.owner, "paper-army", enemy.position);
        match.driver.Run(0.2f);
        enemy.owner.MoveUnits([enemy], match.points[0], 1);
        match.driver.Run(2);
        foreach (var group in match.battle.units.groups)
            foreach (var unit in group.units) unit.values.invisibleTimer = 1; // out of sight for a moment, as in tall grass
        match.driver.Run(2);
        Assert.DoesNotContain(Localization.Get("Sight|PaperArmy"), match.driver.Dump());
        for (var waited = 0; waited < 60 && !match.driver.Dump().Contains(Localization.Get("Sight|PaperArmy")); waited++) match.driver.Run(1);
        Assert.Contains(Localization.Get("Sight|PaperArmy"), match.driver.Dump());
        foreach (var group in match.battle.units.groups) Assert.False(group.isFake);
    }

    [Fact]
    public void TheFirstStarIsExplainedWhenItIsWonAndWhenItIsLost()
    {
        foreach (var topic in new[] { "Star", "LostStar" }) PlayerPrefs.SetBool($"Battle.Knows.{topic}", false);
        var match = new PlayedMatch();
        match.driver.Run(5);
        Assert.DoesNotContain(Localization.Get("Sight|Star"), match.driver.Dump());
        match.me.morale.SetMoraleLevel(1.5f, match.points[4]);
        match.driver.Run(1);
        Assert.Contains(Localization.Get("Sight|Star"), match.driver.Dump());
        match.me.morale.SetMoraleLevel(0, match.points[4]);
        match.driver.Run(12);
        Assert.Contains(Localization.Get("Sight|LostStar"), match.driver.Dump());
    }

    /// <summary>Players without any practice with cards have more important things to learn.</summary>
    [Theory]
    [InlineData("Together", new[] { 0, 1 }, true, true)]
    [InlineData("TogetherByHand", new[] { 0, 1 }, true, true)]
    [InlineData("Together", new[] { 0, 0 }, true, false)]
    [InlineData("Together", new[] { 0, 1 }, false, false)]
    public void SendingTogetherIsExplainedOnceAfterSingleOrders(string topic, int[] villages, bool knowsCards, bool isTold)
    {
        PlayerPrefs.SetBool($"Battle.Knows.{topic}", false);
        var text = Localization.Get($"Sight|{topic}");
        Assert.Equal((isTold, false), (IsTold(), isTold && IsTold()));

        bool IsTold()
        {
            var match = new PlayedMatch();
            CompletedBeginnerTasks.Set(FingerTask.Cast, knowsCards);
            match.driver.Run(4);
            foreach (var village in villages)
            {
                Assert.DoesNotContain(text, match.driver.Dump());
                match.points[village].garrison.value = 20;
                if (topic == "Together") match.driver.Drag(match.At(village), match.At(4));
                else DragByHand(match, match.At(village), match.At(4));
                match.driver.Run(1);
            }
            Assert.Equal(villages.Distinct().Count(), match.marches.Count); // a second army from the same village joins the first one
            return match.driver.Dump().Contains(text);
        }

        static void DragByHand(PlayedMatch match, Vector2 from, Vector2 to)
        {
            match.driver.Touch(from);
            match.driver.Slide(to);
            match.driver.Lift(to);
        }
    }

    [Fact]
    public void SendingTogetherIsNotExplainedAfterGroupOrder()
    {
        PlayerPrefs.SetBool("Battle.Knows.Together", false);
        var match = new PlayedMatch();
        match.driver.Run(4);
        match.Select(0, 1);
        match.Click(4, button: 1);
        match.driver.Run(1);
        match.Select(2);
        match.Click(4, button: 1);
        match.driver.Run(1);
        Assert.Equal(3, match.marches.Count);
        Assert.DoesNotContain(Localization.Get("Sight|Together"), match.driver.Dump());
    }

    [Fact]
    public void AGreyTowerIsExplainedWhenItShootsAtAnArmyThatPasses()
    {
        PlayerPrefs.SetBool("Battle.Knows.GreyTower", false);
        var match = new PlayedMatch();
        var text = Localization.Get("Sight|GreyTower");
        (match.points[1].garrison.value, match.points[4].garrison.value) = (30, 50);
        match.me.MoveUnits([match.points[1]], match.points[4], 0.5f);
        match.driver.Run(5);
        Assert.DoesNotContain(text, match.driver.Dump()); // whoever attacks the tower expects it to shoot
        match.me.MoveUnits([match.points[1]], match.points[11], 1);
        match.driver.Run(5);
        Assert.Contains(text, match.driver.Dump());
    }

    [Fact]
    public void ForgeIsExplainedAtItsFirstUpgrade()
    {
        PlayerPrefs.SetBool("Battle.Knows.Forge", false);
        var match = new PlayedMatch();
        match.points[0].baseModule.SetBuildingInfo(match.me.buildings.Find(PointInfo.Type.Smithy, 1));
        match.points[0].garrison.value = 40;
        match.driver.Run(5);
        Assert.DoesNotContain(Localization.Get("Sight|Forge"), match.driver.Dump());
        match.Click(0);
        match.Click(0);
        match.driver.Run(1);
        Assert.Contains(Localization.Get("Sight|Forge"), match.driver.Dump());
    }

    [Fact]
    public void HintDuringAimingAppearsAfterwards()
    {
        var match = new PlayedMatch();
        match.points[5].baseModule.SetLevel(3);
        match.driver.Run(5);
        match.me.energy.AddEnergy(270);
        match.gameplay.playerInput!.skills.SelectCard(0);
        match.points[5].capture.Catch(match.me);
        match.driver.Run(12);
        match.gameplay.playerInput.skills.DeselectCard();
        match.driver.Run(1);
        Assert.Contains(Localization.Get("Sight|Floors"), match.driver.Dump());
    }

    [Fact]
    public void SlowRecruitingIsExplainedUnlessMatchStartsWithIt()
    {
        PlayerPrefs.SetBool("Battle.Knows.Beds", false);
        var match = new PlayedMatch();
        var text = Localization.Get("Sight|Beds");
        match.points[0].garrison.value = 70;
        match.driver.Run(8);
        Assert.DoesNotContain(text, match.driver.Dump());
        match.points[0].garrison.value = 0;
        match.driver.Run(1);
        Assert.DoesNotContain(text, match.driver.Dump());
        match.points[0].garrison.value = 70;
        match.driver.Run(1);
        Assert.Contains(text, match.driver.Dump());
    }

    /// <summary>Otherwise the text would contradict what the player sees.</summary>
    [Theory]
    [InlineData(0.6f, 0, true)]
    [InlineData(0.1f, 0.5f, false)]
    public void FillingVillagesAreExplainedOnlyWhileTheyFill(float atHome, float onTheWay, bool isExplained)
    {
        PlayerPrefs.SetBool("Battle.Knows.Beds", false);
        var match = new PlayedMatch();
        foreach (var point in match.points) point.garrison.value = 0;
        match.driver.Run(8);
        var (home, beds) = (match.points[0], match.me.army.GetUnitsMaxCount());
        match.gameplay.hud!.hints.AddText("word", 6); // the explanation waits until the soldiers have left
        home.garrison.value = (atHome + onTheWay) * beds;
        if (onTheWay > 0) match.battle.units.Go(home, match.points[^1], (int)(onTheWay * beds));
        match.driver.Run(8);
        Assert.True(match.me.army.GetProductionFactor() < 1);
        Assert.Equal(isExplained, match.driver.Dump().Contains(Localization.Get("Sight|Beds")));
    }

    [Fact]
    public void SendHintStaysUntilFirstOrder()
    {
        var match = new PlayedMatch();
        CompletedBeginnerTasks.Set(FingerTask.Send, isKnown: false);
        match.gameplay.hud!.Add(new BeginnerTasks(match.gameplay.hud!));
        match.driver.Run(6);
        Assert.Contains(Localization.Get("Sight|March"), match.driver.Dump());
        Assert.False(CompletedBeginnerTasks.Has(FingerTask.Send));
        match.driver.SwitchToPad();
        Assert.Contains(Localization.Get("Sight|MarchByPad"), match.driver.Dump());
        match.Drag(match.At(0), match.At(4));
        match.driver.Release(match.At(4));
        match.driver.Run(1);
        Assert.DoesNotContain(Localization.Get("Sight|March"), match.driver.Dump());
        Assert.True(CompletedBeginnerTasks.Has(FingerTask.Send));
    }

    [Fact]
    public void SendHintDisappearsAfterSurrender()
    {
        var match = new PlayedMatch();
        CompletedBeginnerTasks.Set(FingerTask.Send, isKnown: false);
        match.gameplay.hud!.Add(new BeginnerTasks(match.gameplay.hud!));
        match.driver.Run(6);
        Assert.Contains(Localization.Get("Sight|March"), match.driver.Dump());
        match.me.Surrender();
        match.driver.Run(1);
        Assert.Equal((true, Battle.Status.Started), (match.me.values.ended, match.battle.status));
        Assert.DoesNotContain(Localization.Get("Sight|March"), match.driver.Dump());
    }

    [Fact]
    public void IgnoredHintReturnsLessAndLessOftenUntilDone()
    {
        var match = new PlayedMatch();
        CompletedBeginnerTasks.Set(FingerTask.Upgrade, isKnown: false);
        match.gameplay.hud!.Add(new BeginnerTasks(match.gameplay.hud!));
        match.points[0].garrison.value = 50;
        Assert.False(IsTaught(after: 12));
        Assert.True(IsTaught(after: 5));
        Assert.False(IsTaught(after: 35));
        Assert.True(IsTaught(after: 7));
        Assert.False(IsTaught(after: 65));
        Assert.True(IsTaught(after: 6));
        match.Click(0);
        match.Click(0);
        Assert.False(IsTaught(after: 1));
        Assert.True(CompletedBeginnerTasks.Has(FingerTask.Upgrade));

        bool IsTaught(float after)
        {
            match.driver.Run(after);
            return match.driver.Dump().Contains("Click your village twice");
        }
    }

    [Fact]
    public void BedsHintWaitsForRunningBeginnerTask()
    {
        PlayerPrefs.SetBool("Battle.Knows.Beds", false);
        var match = new PlayedMatch();
        CompletedBeginnerTasks.Set(FingerTask.Upgrade, isKnown: false);
        match.gameplay.hud!.Add(new BeginnerTasks(match.gameplay.hud!));
        match.points[0].garrison.value = 50;
        match.driver.Run(16);
        Assert.Contains("Click your village twice", match.driver.Dump());
        match.points[0].garrison.value = 0;
        match.driver.Run(1);
        match.points[0].garrison.value = 50;
        match.driver.Run(1);
        Assert.DoesNotContain(Localization.Get("Sight|Beds"), match.driver.Dump());
        match.driver.Run(10);
        Assert.Contains(Localization.Get("Sight|Beds"), match.driver.Dump());
    }

    /// <summary>The text comes once in a battle, and in two battles. Players who still send everybody do so on purpose.</summary>
    [Fact]
    public void LosingEmptiedVillageShowsHalfButtonInTwoMatches()
    {
        PlayerPrefs.SetInt("Battle.VillageLessons", 0);
        Assert.Equal([(true, false), (true, false), (false, false)], Enumerable.Range(0, 3).Select(_ => Fight()));

        static (bool first, bool second) Fight()
        {
            var match = new PlayedMatch();
            CompletedBeginnerTasks.Set(FingerTask.SendPart, isKnown: false);
            match.gameplay.hud!.Add(new BeginnerTasks(match.gameplay.hud!));
            match.driver.Run(1);
            Lose(match, 2);
            Assert.DoesNotContain(Localization.Get("Lesson|Half"), match.driver.Dump()); // no units had been sent away from there
            return (IsTaught(match, 0), IsTaught(match, 1));
        }

        static bool IsTaught(PlayedMatch match, int village)
        {
            match.Drag(match.At(village), match.At(5));
            match.driver.Release(match.At(5));
            match.driver.Run(1);
            Lose(match, village);
            var seen = match.driver.Dump();
            Assert.Equal(seen.Contains(Localization.Get("Lesson|Half")), seen.Contains("finger chooses half"));
            match.driver.Run(15);
            Assert.DoesNotContain(Localization.Get("Lesson|Half"), match.driver.Dump());
            return seen.Contains(Localization.Get("Lesson|Half"));
        }

        static void Lose(PlayedMatch match, int village)
        {
            match.points[village].SetOwner(match.battle.players.players[1]);
            match.driver.Run(1.5f);
        }
    }

    [Fact]
    public void SendingPartCompletesItsBeginnerTask()
    {
        var match = new PlayedMatch();
        CompletedBeginnerTasks.Set(FingerTask.SendPart, isKnown: false);
        match.driver.Click("50%");
        match.Drag(match.At(0), match.At(4));
        match.driver.Release(match.At(4));
        Assert.True(CompletedBeginnerTasks.Has(FingerTask.SendPart));
    }

    [Fact]
    public void GateHintPausesMatchAndReturnsUntilTowerIsTaken()
    {
        PlayerPrefs.SetBool("Battle.Knows.Wall", false);
        var match = new PlayedMatch("battle/lesson/gates", ownPoints: 1);
        var text = Localization.Get("Sight|Wall");
        match.gameplay.hud!.hints.AddPersistentText("Journey|Take");
        match.driver.Run(4);
        Assert.Equal(0, match.gameplay.hud.hints.alpha); // the explanation could cover a part of it
        var tick = match.battle.tick;
        match.driver.Run(2);
        Assert.Equal(tick, match.battle.tick);
        match.driver.Click(Localization.Get("Hint|Read"));
        match.driver.Run(20);
        Assert.True(match.battle.tick > tick);
        Assert.DoesNotContain(text, match.driver.Dump());
        match.driver.Run(12);
        Assert.Contains(text, match.driver.Dump());
        Assert.False(PlayerPrefs.GetBool("Battle.Knows.Wall", false));
        match.driver.ClickAt(match.driver.Find(text).placeOnStage.center); // a click closes it, as it may cover what the player wants to see
        match.driver.Run(20);
        Assert.DoesNotContain(text, match.driver.Dump());
        match.driver.Run(12);
        Assert.Contains(text, match.driver.Dump());
        match.points[1].SetOwner(match.me);
        match.driver.Run(1);
        Assert.DoesNotContain(text, match.driver.Dump());
        Assert.True(PlayerPrefs.GetBool("Battle.Knows.Wall", false));
    }

    [Fact]
    public void GateIsExplainedOnlyInItsPartOfMultiscreenMap()
    {
        PlayerPrefs.SetBool("Battle.Knows.Wall", false);
        var match = PlayedMatch.On("maps/the-king-moves-out");
        var text = Localization.Get("Sight|Wall");
        match.driver.Run(10);
        Assert.IsNotType<HintsScreen>(WindowSystem.Current);

        match.points[19].SetOwner(match.me);
        match.battle.multiscreen.SetOffset(new(-1900, 0));
        match.driver.Run(1);
        Assert.IsType<HintsScreen>(WindowSystem.Current);
        match.driver.Click(Localization.Get("Hint|Read"));
        match.driver.Run(32);
        Assert.Contains(text, match.driver.Dump());

        match.battle.multiscreen.SetOffset(new(1900, 0));
        match.driver.Run(1);
        Assert.DoesNotContain(text, match.driver.Dump());
        Assert.False(PlayerPrefs.GetBool("Battle.Knows.Wall", false));
    }

    [Fact]
    public void BurstingToadIsAnnounced()
    {
        var match = PlayedMatch.On("maps/valley/toad-pond");
        match.driver.Run(1);
        match.battle.environment.toad!.values.explodeDelayTimer = 0.5f;
        match.battle.environment.toad.values.explodeTimer = 2;
        Assert.DoesNotContain("The toad has burst!", match.driver.Dump());
        match.driver.Run(1);
        Assert.Contains("The toad has burst!", match.driver.Dump());
    }

    [Fact]
    public void ToadCountdownIsExplainedOnlyTheFirstTime()
    {
        PlayerPrefs.SetBool("Battle.Knows.FullToad", false);
        foreach (var isNew in new[] { true, false })
        {
            var match = PlayedMatch.On("maps/valley/toad-pond");
            var toad = match.battle.environment.toad!;
            toad.values.unitsCount = toad.config.maxUnits - 11;
            match.driver.Run(1);
            Assert.False(match.Shows("HUD|Hints|FullToad") || Counts("11"));
            toad.values.unitsCount += 2;
            match.driver.Run(1);
            Assert.Equal((isNew, true), (match.driver.Dump().Contains(Localization.Get("HUD|Hints|FullToad")), Counts("9")));

            bool Counts(string bites) => match.gameplay.FindAllInChildren<Label>().Any(label => label.text == bites && label.parent!.scale.x > 0.5f
                && label.parent.GetType().Name == "ToadCountdown");
        }
    }

    /// <summary>Whoever sends villages one by one has something else to learn, but that can wait.</summary>
    [Fact]
    public void TheToadIsExplainedBeforeItsFirstMeal()
    {
        foreach (var topic in new[] { "Toad", "Together" }) PlayerPrefs.SetBool($"Battle.Knows.{topic}", false);
        var match = PlayedMatch.On("maps/valley/toad-pond");
        match.driver.Drag(match.At(0), match.At(3));
        match.driver.Drag(match.At(1), match.At(3));
        match.driver.Run(6);
        Assert.Contains(Localization.Get("Sight|Toad"), match.driver.Dump());
    }

    [Fact]
    public void MultiscreenTaskIsNotAnnouncedAgainAfterPause()
    {
        var match = PlayedMatch.On("maps/valley/long-road");
        var text = Localization.Get("Journey|Take");
        match.driver.Run(2);
        Assert.Contains(text, match.driver.Dump());
        match.driver.Run(10);
        match.battle.Pause();
        match.driver.Run(1);
        match.battle.Resume();
        match.driver.Run(1);
        Assert.DoesNotContain(text, match.driver.Dump());
    }

    [Fact]
    public void TheMatchIsNotStoppedBetweenTwoQuickOrders()
    {
        PlayerPrefs.SetBool("Battle.Knows.Toad", false);
        var match = PlayedMatch.On("maps/valley/toad-pond");
        for (var i = 0; i < 10; i++)
        {
            match.driver.Drag(match.At(0), match.At(1));
            match.driver.Run(0.5f);
            Assert.IsNotType<HintsScreen>(WindowSystem.Current);
        }
        match.driver.Run(1);
        Assert.IsType<HintsScreen>(WindowSystem.Current);
    }

    /// <summary>The drag that closes the explanation is also a command like any other, even if the explanation opens just before it.</summary>
    [Theory]
    [InlineData(0, 0.1f)]
    [InlineData(0, 2)]
    [InlineData(1, 2)]
    public void ACommandDuringAnExplanationDoesntHideIt(int finger, float afterSeconds)
    {
        PlayerPrefs.SetBool("Battle.Knows.Toad", false);
        var match = PlayedMatch.On("maps/valley/toad-pond");
        for (var waited = 0; waited < 60 && WindowSystem.Current is not HintsScreen; waited++) match.driver.Run(0.1f);
        Assert.IsType<HintsScreen>(WindowSystem.Current);
        match.driver.Run(afterSeconds);
        match.driver.Touch(match.At(0), finger);
        match.driver.Slide(match.At(1), finger);
        match.driver.Lift(match.At(1), finger);
        Assert.Equal([(0, 1)], match.marches);
        match.driver.Run(2);
        Assert.IsNotType<HintsScreen>(WindowSystem.Current);
        Assert.Contains(Localization.Get("Sight|Toad"), match.driver.Dump());
    }

    /// <summary>Otherwise the next drag would send all units, and the card wouldn't be used.</summary>
    [Fact]
    public void APressOnACardClosesTheExplanationAndSelectsTheCard()
    {
        var match = new PlayedMatch("battle/skills");
        var card = match.driver.Find("Chains").placeOnStage.center;
        match.driver.Move(card);
        match.driver.Run(1); // reads the card's tooltip
        WindowSystem.Show<HintsScreen>(screen => screen.OnParametersPass(match.gameplay.hud!, "Sight|Toad", []));
        match.driver.Run(2);
        match.driver.ClickAt(card);
        Assert.IsNotType<HintsScreen>(WindowSystem.Current);
        Assert.NotNull(match.gameplay.playerInput!.skills.aim);
    }

    [Fact]
    public void UnsteadyTapOnExplanationStartsNoGestureBelow()
    {
        PlayerPrefs.SetBool("Battle.Knows.Toad", false);
        var match = PlayedMatch.On("maps/valley/toad-pond");
        match.driver.Run(6);
        var button = match.driver.Find(Localization.Get("Hint|Read")).placeOnStage.center;
        match.driver.Touch(button);
        match.driver.Slide(button + new Vector2(20, 0));
        Assert.IsNotType<HintsScreen>(WindowSystem.Current);
        Assert.Null(match.gameplay.playerInput!.gesture);
    }

    [Fact]
    public void TooltipExplainsQuestionMarkOfHiddenGarrison()
    {
        var match = new PlayedMatch();
        match.battle.SubtractFlags(BattleFlags.ShowAllClouds);
        match.driver.Run(0.1f);
        PlayerPrefs.SetBool("Battle.Knows.Secret", true);
        match.battle.SubtractFlags(BattleFlags.ShowAllClouds);
        match.driver.Run(0.1f);
        var sign = match.gameplay.points.First(point => point.hud.isSecret).hud;
        match.driver.Move(sign.place.center);
        match.driver.Run(1);
        Assert.Contains(Localization.Get("Sight|Secret"), match.driver.Dump());
        match.driver.Move(sign.place.center + new Vector2(0, 60));
        match.driver.Settle();
        Assert.DoesNotContain(Localization.Get("Sight|Secret"), match.driver.Dump());

        match.Drag(match.At(0), sign.place.center);
        match.driver.Release(sign.place.center);
        match.driver.Run(1);
        Assert.DoesNotContain(Localization.Get("Sight|Secret"), match.driver.Dump()); // it would cover the fight
    }
}
