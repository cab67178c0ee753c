using KX;
using KX.Engine;
using Stage.Input;
using Stage.Windows;
using Stage.Windows.Components;
using VL2.Database.EnergySkills.Modificators;
using VL2.Gameplay;
using VL2.Gameplay.Modules.Gameplay;
using VL2.Managers;
using VL2.Matches;

namespace Gameplay.Tests.Modules.Input;

public class ForgeOrderTests
{
    private readonly PlayedMatch match = new();

    [Fact]
    public void ADragFromABuildingShowsWhereItsUnitsGoAndSendsThem()
    {
        match.points[0].garrison.value = 20;
        match.Drag(match.At(0), match.At(1));
        Assert.Equal((match.points[1], 20), (match.order!.target, match.order.unitsCount));
        match.driver.Release(match.At(1));
        Assert.Equal([(0, 1)], match.marches);
        Assert.Equal([0], match.selected);
    }

    [Fact]
    public void ADragFromTheFlagOfABuildingSendsItsUnits()
    {
        var flag = new Vector2(0, match.gameplay.points[0].visual.view.top - 5);
        match.Drag(match.At(match.points[0].position + flag), match.At(1));
        match.driver.Release(match.At(1));
        Assert.Equal([(0, 1)], match.marches);
    }

    [Fact]
    public void DragEndingNearBuildingSendsUnitsThere()
    {
        var beside = match.At(match.points[5].position + new Vector2(-130, -90));
        match.Drag(match.At(0), beside);
        match.driver.Release(beside);
        Assert.Equal([(0, 5)], match.marches);
    }

    [Fact]
    public void ADragFromOneOfTheSelectedBuildingsSendsFromAll()
    {
        match.Select(0, 1, 2);
        match.Drag(match.At(1), match.At(5));
        match.driver.Release(match.At(5));
        Assert.Equal([(0, 5), (1, 5), (2, 5)], match.marches);

        match.points[1].garrison.value = 0;
        match.Drag(match.At(1), match.At(4));
        Assert.DoesNotContain(match.points[1], match.order!.from); // no units would come from there
    }

    /// <summary>Players who expect a click to send an army are told how to do that, and can do it at once.</summary>
    [Fact]
    public void ClickOnForeignBuildingKeepsSelection()
    {
        match.Select(0, 2);
        match.Click(5);
        Assert.True(match.Shows("Order|HowToSend"));
        Assert.Equal(2, match.gameplay.playerInput!.selection.points.Count);
        match.Click(0);
        Assert.Single(match.gameplay.playerInput.selection.points);
    }

    [Fact]
    public void TheRightButtonSendsFromAllSelectedBuildings()
    {
        match.Select(0, 2);
        match.Click(5, button: 1);
        Assert.Equal([(0, 5), (2, 5)], match.marches);
    }

    [Theory]
    [InlineData(0)]
    [InlineData(1)]
    public void ADragThatEndsOnFreeLandOrWhereItBeganSendsNobody(int button)
    {
        match.Select(0);
        foreach (var end in new[] { match.At(PlayedMatch.freeLand), match.At(0) })
        {
            match.Drag(match.At(0), match.At(5), button);
            match.driver.Move(end);
            match.driver.Release(end, button);
        }
        Assert.Empty(match.marches);
    }

    /// <summary>One bridge is open, but not the nearest one. Units on the other bank can't cross.</summary>
    [Fact]
    public void UnitsWithoutAnOpenRouteStayAndAreMarked()
    {
        var match = new PlayedMatch("battle/intro/toll-gate", ownPoints: 4);
        match.points[9].SetOwner(match.me);
        match.battle.walls.objects[1].values = default; // opens the bridge that is further away
        match.Select(0, 1, 2, 9);
        match.Drag(match.At(0), match.At(5));
        Assert.Equal([match.points[9]], match.order!.staying);
        match.driver.Release(match.At(5));
        Assert.Equal([(0, 5), (1, 5), (2, 5)], match.marches);
        Assert.True(match.Shows("Order|OneStays", 1));
    }

    [Fact]
    public void AGraveyardIsNoTarget()
    {
        var match = new PlayedMatch("battle/fog");
        var graveyard = match.At(match.points.Find(point => point.type == PointInfo.Type.Graveyard)!.position);
        match.Drag(match.At(0), graveyard);
        Assert.Null(match.order!.target);
        match.driver.Release(graveyard);
        Assert.True(match.Shows("Order|Graveyard"));
    }

    [Fact]
    public void RightClickTogglesMenuOfOnlySelectedBuilding()
    {
        match.Click(0, button: 1); // no building has been selected before, so the player must mean the menu
        Assert.True(match.isMenuOpen);
        match.driver.ClickAt(match.At(-PlayedMatch.freeLand)); // the menu covers the other side
        Assert.False(match.isMenuOpen);
        Assert.Equal([0], match.selected);

        match.Click(0, button: 1);
        match.Drag(match.At(1), match.At(4));
        match.driver.Release(match.At(4));
        Assert.Equal([(1, 4)], match.marches); // a drag has another meaning than that press
        match.Click(0);

        match.Click(0, button: 1);
        match.Click(0, button: 1);
        Assert.False(match.isMenuOpen);
        match.Drag(match.At(0), match.At(5), button: 1);
        Assert.False(match.isMenuOpen);
        match.driver.Release(match.At(5), 1);
        Assert.Equal([(1, 4), (0, 5)], match.marches);
    }

    [Fact]
    public void RightClickSendsToOwnBuildingOnlyAfterSelection()
    {
        match.Drag(match.At(0), match.At(5));
        match.driver.Release(match.At(5));
        match.Click(5); // selects nothing, so the next click isn't meant to send units from building 0
        match.Click(1, button: 1);
        Assert.True(match.isMenuOpen);
        match.Click(2, button: 1);
        Assert.Equal((match.points[2], true), (match.gameplay.playerInput!.pointWithMenu, match.isMenuOpen));
        Assert.Equal([(0, 5)], match.marches);

        match.Click(4, button: 1); // a click on another player's building sends from the last building
        Assert.Equal([(0, 5), (2, 4)], match.marches);
        match.Click(0);
        match.Click(1, button: 1); // building 0 has been selected for this
        Assert.Equal([(0, 5), (2, 4), (0, 1)], match.marches);
    }

    [Fact]
    public void ClickBesideOpenMenuActsOnMap()
    {
        match.Click(0, button: 1);
        match.Click(1);
        Assert.False(match.isMenuOpen);
        Assert.Equal([1], match.selected);
        match.Click(1, button: 1);
        match.Click(3); // the menu can cover a nearer one
        Assert.True(match.Shows("Order|HowToSend"));
    }

    /// <summary>After a command, the player looks at the map again. A hasty second click neither gives another command nor reaches the map.</summary>
    [Theory]
    [InlineData("button")]
    [InlineData("finger")]
    [InlineData("key")]
    [InlineData("refused")]
    public void AnOrderClosesTheMenu(string way)
    {
        match.points[0].garrison.value = way == "refused" ? 1 : 50;
        match.Click(0, button: 1);
        Assert.True(match.isMenuOpen);
        var tower = match.driver.Find("Tower").placeOnStage.center;
        if (way == "key") match.driver.Key(Key.Q);
        else if (way == "finger") Tap();
        else match.driver.ClickAt(tower);
        if (way == "finger") Tap();
        else if (way == "button") match.driver.ClickAt(tower);
        match.driver.Run(0.1f);
        Assert.Equal(way != "refused", match.points[0].upgradeData.upgrading);
        Assert.Equal([0], match.selected);
        Assert.False(match.Shows("Order|BuildersAtWork"));
        Assert.Equal(way == "refused", match.isMenuOpen);

        void Tap()
        {
            match.driver.Touch(tower);
            match.driver.Lift(tower);
        }
    }

    /// <summary>The menu keeps all clicks to itself, but a drag from its edge or from an unavailable entry is meant for the map.</summary>
    [Theory]
    [InlineData(5, false)]
    [InlineData(5, true)]
    [InlineData(30, false)]
    public void ADragBeginsAlsoAtABuildingUnderAMenu(float depth, bool byFinger)
    {
        match.points[0].garrison.value = 1;
        match.Click(0, button: 1);
        match.driver.Settle();
        var place = new Vector2(match.At(1).x, match.driver.Find("Tower").FindInParents<PanelComponent>()!.placeOnStage.yMin + depth);
        match.driver.ClickAt(place);
        Assert.True(match.isMenuOpen);
        if (byFinger)
        {
            match.driver.Touch(place);
            for (var i = 1; i <= 10; i++) match.driver.Slide(Vector2.Lerp(place, match.At(4), i / 10f));
            match.driver.Lift(match.At(4));
        }
        else match.driver.Drag(place, match.At(4));
        Assert.Equal([(1, 4)], match.marches);
        Assert.False(match.isMenuOpen);
    }

    /// <summary>If the drag continued, releasing it would send units from buildings that the player no longer sees selected.</summary>
    [Theory]
    [InlineData("captured")]
    [InlineData("looked away")]
    [InlineData("other button")]
    [InlineData("back key")]
    [InlineData("match over")]
    public void AnInterruptionCancelsTheDrag(string what)
    {
        match.Select(0, 1);
        match.Drag(match.At(0), match.At(5));
        if (what == "captured") match.points[0].SetOwner(match.battle.players.players[1]);
        else if (what == "other button") match.driver.Press(match.At(5), 1);
        else if (what == "back key") match.driver.Key(Key.Escape);
        else if (what == "match over") match.battle.Quit(forced: false, withTimeout: false);
        else Application.ChangeFocus(false);
        match.driver.Run();
        Application.ChangeFocus(true);
        if (what == "looked away") match.driver.Click("Continue");
        match.driver.Release(match.At(5));
        Assert.Empty(match.marches);
        Assert.False(WindowSystem.IsOpen<PopupMenuScreen>());
        Assert.False(match.Shows("Order|NothingSelected")); // there is nothing that needs explaining
    }

    [Fact]
    public void AnOrderCanBeDrawnBeforeTheMatchButNotGiven()
    {
        match.battle.StartAt(long.MaxValue);
        match.Drag(match.At(0), match.At(5));
        match.driver.Release(match.At(5));
        Assert.True(match.Shows("Order|NotStarted"));
        match.driver.Key(Key.Q);
        Assert.Empty(match.marches);
        Assert.False(match.points[0].upgradeData.upgrading);

        match.Drag(match.At(0), match.At(5));
        match.battle.Start();
        match.driver.Release(match.At(5));
        Assert.Equal([(0, 5)], match.marches);
    }

    [Fact]
    public void SelectionAndCancelledDragsDontChangeMatchState()
    {
        match.battle.clock.timeScale = 0;
        match.points[6].SetOwner(match.me); // the opponent has no building left to send units from
        match.driver.Run();
        var before = match.battle.currentState.GetFullHash();
        match.Select(0, 1);
        match.Drag(match.At(0), match.At(5));
        match.driver.Release(match.At(PlayedMatch.freeLand));
        match.Drag(match.At(PlayedMatch.freeLand), match.At(2));
        match.driver.Release(match.At(2));
        match.driver.Key(Key.Q); // not enough energy for the skill
        Assert.Equal(before, match.battle.currentState.GetFullHash());
    }

    [Fact]
    public void ASecondClickSoonAfterTheFirstUpgrades()
    {
        match.points[0].garrison.value = match.points[1].garrison.value = 50;
        match.Click(0);
        match.driver.Run(1);
        match.Click(0);
        match.Click(1);
        Assert.DoesNotContain(match.points, point => point.upgradeData.upgrading);
        match.driver.Run(0.4f); // some people click slowly
        match.Click(1);
        Assert.True(match.points[1].upgradeData.upgrading);
    }

    [Fact]
    public void TheFirstDoubleClickOfAllOnlyTellsItsPrice()
    {
        PlayerPrefs.DeleteKey(VL2.Gameplay.Modules.Input.BuildingClicks.KnowsDoubleClickKey);
        var home = match.points[0];
        home.garrison.value = 50;
        match.Click(0);
        match.Click(0);
        Assert.True(match.Shows("Order|DoubleClick", match.me.buildings.FindUpgrade(home, InputAction.UpgradeToNextLevel)!.GetBuildingCost(home)));
        Assert.False(home.upgradeData.upgrading);
        match.Click(0);
        match.Click(0);
        Assert.True(home.upgradeData.upgrading);
    }

    [Fact]
    public void ARefusedOrderSaysWhy()
    {
        var home = match.points[0];
        match.Click(5, button: 1);
        Assert.True(match.Shows("Order|NothingSelected"));

        match.me.values.enableUnitsMoving = false;
        match.Drag(match.At(0), match.At(5));
        match.driver.Release(match.At(5));
        Assert.True(match.Shows("Order|NotNow"));
        match.me.values.enableUnitsMoving = true;

        home.garrison.value = 0;
        match.Click(0);
        match.Click(5, button: 1);
        Assert.True(match.Shows("Order|NobodyHome"));

        home.DisableAllowFlags(PointInfo.AllowType.MoveUnitsOut);
        match.Click(5, button: 1);
        Assert.True(match.Shows("Order|NoWay"));

        match.driver.Key(Key.Q);
        Assert.True(match.Shows("Order|TooFewUnits", match.me.buildings.FindUpgrade(home, InputAction.UpgradeToNextLevel)!.GetBuildingCost(home)));

        home.garrison.value = 50;
        match.driver.Key(Key.Q);
        match.driver.Key(Key.Q);
        Assert.True(match.Shows("Order|BuildersAtWork"));

        match.Click(5);
        Assert.True(match.Shows("Order|HowToSend"));
        Assert.Empty(match.marches);
        match.Click(5);
        Assert.True(match.Shows("Order|NotYours"));

        match.driver.ClickAt(match.At(PlayedMatch.freeLand));
        match.driver.Key(Key.Q);
        Assert.True(match.Shows("Order|NothingSelected"));
    }

    /// <summary>Such a building can't be upgraded while the effect lasts, so its menu would have no entries.</summary>
    [Fact]
    public void ABuildingThatASkillHasChangedHasNoMenuMeanwhile()
    {
        var (home, hud) = (match.points[0], match.gameplay.hud!);
        hud.OnTogglePoint(match.me, home);
        Assert.True(match.isMenuOpen);
        match.Cast(match.me, "overcharge", home.position);
        match.driver.Run(0.1f);
        Assert.False(match.isMenuOpen);
        match.Click(0, button: 1);
        Assert.False(match.isMenuOpen);
        Assert.True(match.Shows("Order|BuildersWait"));
    }

    /// <summary>The evil eye lets no soldiers in, but a hedge can still be cast, as it needs no soldiers.</summary>
    [Fact]
    public void OrderToBuildingWithEvilEyeExplainsRefusal()
    {
        match.Cast(match.points[6].owner, "evil-eye", match.points[6].position);
        match.driver.Run(0.1f);
        Draw();
        Assert.True(match.Shows("Order|Barred"));
        match.Cast(match.me, "hedge", match.points[0].position);
        match.driver.Run(0.1f);
        Draw();
        Assert.Contains(match.battle.skills.FindEffects<PointsBarrier.Modificator>(), hedge => hedge.FindSpan() != null);
        Assert.Empty(match.marches);

        void Draw()
        {
            match.Drag(match.At(0), match.At(6));
            Assert.Equal(0, match.order!.unitsCount);
            match.driver.Release(match.At(6));
        }
    }

    [Theory]
    [InlineData("battle/special-rules", Key.Q, "Order|AgainstRules")]
    [InlineData("battle/countdown", Key.E, "Order|NotAllowed")]
    public void RefusedUpgradeNamesPlayerRulesOrMapAsReason(string scene, Key key, string reason)
    {
        var match = new PlayedMatch(scene);
        match.points[0].DisableAllowFlags(PointInfo.AllowType.Convert);
        match.gameplay.hud!.TryToHideBuildingMenu(match.me);
        match.Click(0);
        match.driver.Key(key);
        Assert.True(match.Shows(reason));
    }

    /// <summary>On gamepads, the share is chosen with each command.</summary>
    [Fact]
    public void KeysChooseTheShare()
    {
        match.driver.Key(Key.Digit2);
        Assert.Equal(0.5f, match.gameplay.playerInput!.share.percent);
        match.driver.Key(Key.Digit1);
        Assert.Equal(0.25f, match.gameplay.playerInput.share.percent);
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void BuildingCanBeConvertedByKeyOrGamepad(bool isPad)
    {
        match.points[0].garrison.value = 50;
        match.Click(0);
        if (isPad) match.driver.PressPad(PadButton.South); // opens the menu, as the shoulder buttons only upgrade while it is open
        Press(Key.E, PadButton.LeftShoulder);
        Assert.Equal(PointInfo.Type.Tower, match.battle.buildings[match.points[0].upgradeData.upgradeResult]!.parameters!.type);

        void Press(Key key, PadButton button)
        {
            if (isPad) match.driver.PressPad(button);
            else match.driver.Key(key);
        }
    }

    [Fact]
    public void TheShareThatWasChosenLastCountsForLaterMatches()
    {
        var settings = UsersManager.instance.settings;
        match.driver.Key(Key.Digit2);
        match.driver.Key(Key.Digit3);
        Assert.Equal(0.75f, settings.GetArmyPercent());
        settings.saveArmyPercentIndex = false;
        match.driver.Key(Key.Digit1);
        Assert.Equal((0.25f, 0.75f), (match.gameplay.playerInput!.share.percent, settings.GetArmyPercent()));

        settings.saveArmyPercentIndex = true;
        match.me.Surrender();
        match.driver.Run(0.1f);
        match.driver.Key(Key.Digit2); // was still meant for the battle
        Assert.Equal((0.5f, 0.75f), (match.gameplay.playerInput!.share.percent, settings.GetArmyPercent()));
    }

    [Theory]
    [InlineData("battle/special-rules")]
    [InlineData("battle/lesson/short/build")]
    public void ShareChosenUnderSpecialRulesIsNotSaved(string scene)
    {
        var match = new PlayedMatch(scene);
        match.gameplay.hud!.TryToHideBuildingMenu(match.me);
        var settings = UsersManager.instance.settings;
        settings.SetArmyPercentIndex(0.75f);
        match.driver.Run(0.1f);
        match.driver.Key(Key.Digit2);
        Assert.Equal((0.5f, 0.75f), (match.gameplay.playerInput!.share.percent, settings.GetArmyPercent()));
    }

    [Fact]
    public void TheWheelChangesTheShareInWholeStepsUnlessTheMapLeavesNoChoice()
    {
        match.driver.Move(match.At(PlayedMatch.freeLand));
        foreach (var (turns, percent) in new[] { (-0.6f, 1), (-0.6f, 0.75f), (-0.9f, 0.5f), (-5, 0.25f) })
        {
            match.driver.Send(new(InputKind.Wheel) { position = new(0, turns) });
            Assert.Equal(percent, match.gameplay.playerInput!.share.percent);
        }
        match.battle.AddFlags(BattleFlags.NoPercentChooser);
        Assert.Equal(1, match.gameplay.playerInput!.share.percent);
    }
}
