using KX;
using Stage.Input;
using Stage.Scene;
using Stage.Windows;
using VL2.Database.EnergySkills;
using VL2.Database.EnergySkills.Conditions;
using VL2.Database.EnergySkills.Filters;
using VL2.Gameplay;
using VL2.Gameplay.Modules.Units;
using VL2.Matches;
using static VL2.Database.EnergySkills.Conditions.SkillModificatorConditionInstant;
using static VL2.Database.EnergySkills.Conditions.SkillModificatorConditionInstant.TouchActivationControl;
using static VL2.Gameplay.Modules.PlayersModule;

namespace Gameplay.Tests.Modules.Input;

/// <summary>
/// The player's first and fifth skill are ready, the others have a cooldown. All of them put chains on one building of another player.
/// </summary>
public class SkillTests
{
    private const int Target = 6;

    private readonly PlayedMatch match = new("battle/skills");

    private Vector2 button => match.driver.Find("Chains").placeOnStage.center;

    private bool isInHand => match.gameplay.playerInput!.skills.aim != null;

    private bool isCast => match.points[Target].modificators.Any();

    private SkillItem skill => match.battle.skills.FindItemBySlotIndex(match.me, 0)!;

    [Theory]
    [InlineData("clicks")]
    [InlineData("drag")]
    [InlineData("key")]
    [InlineData("key and click on a slow machine")]
    [InlineData("taps")]
    [InlineData("finger")]
    public void ASkillIsCastWhereThePlayerPoints(string way)
    {
        var (driver, place) = (match.driver, match.At(Target));
        if (way == "drag") driver.Drag(button, place);
        else if (way == "finger") Slide(button, place);
        else if (way == "key and click on a slow machine")
            driver.SendInSlowFrame(new(InputKind.KeyDown) { key = Key.A }, new(InputKind.PointerDown) { position = place },
                new(InputKind.PointerUp) { position = place });
        else if (way == "taps")
        {
            TapButton();
            Tap(place);
        }
        else
        {
            if (way == "key") driver.Key(Key.A);
            else driver.ClickAt(button);
            Assert.True(isInHand);
            driver.ClickAt(place);
        }
        driver.Run(0.1f);
        Assert.True(isCast);
        Assert.False(isInHand);
        var paid = match.me.battle.skills.FindItemBySlotIndex(match.me, 0)!.GetSkillEnergy();
        Assert.InRange(match.me.energy.skillEnergy, 170 - paid, 180 - paid); // some energy has been added since
        Assert.Empty(match.selected);
    }

    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void SelectedSkillIconFollowsMouseButNotFinger(bool isMouse)
    {
        if (isMouse) match.driver.ClickAt(button);
        else TapButton();
        match.driver.Run(0.1f);
        var icons = match.gameplay.layers.signs.FindAllInChildren<Sprite>().Where(sprite => sprite.picture?.id == "skill/chains");
        Assert.Equal(isMouse, icons.Any(icon => icon.alpha > 0));
    }

    [Theory]
    [InlineData("right click")]
    [InlineData("right click on a panel")]
    [InlineData("back key")]
    [InlineData("button")]
    [InlineData("key")]
    [InlineData("second finger")]
    public void SelectedSkillCanBeDeselectedWithoutCasting(string way)
    {
        var driver = match.driver;
        match.Click(0);
        if (way == "second finger") TapButton();
        else driver.ClickAt(button);
        Assert.True(isInHand);
        if (way == "right click") match.Click(Target, button: 1);
        else if (way == "right click on a panel") driver.ClickAt(new(driver.pixels.x / 2, 30), 1); // the panel with the players
        else if (way == "back key") driver.Key(Key.Escape);
        else if (way == "button") driver.ClickAt(button);
        else if (way == "key") driver.Key(Key.A);
        else
        {
            driver.Touch(match.At(Target));
            driver.Touch(match.At(5), finger: 2);
            driver.Lift(match.At(Target));
            driver.Lift(match.At(5), finger: 2);
        }
        Assert.False(isInHand || isCast || WindowSystem.IsOpen<PopupMenuScreen>());
        Assert.Equal([0], match.selected);
        Assert.Empty(match.marches);
    }

    /// <summary>Players have one hand on the keyboard while they drag with the other.</summary>
    [Fact]
    public void ChoosingASkillDuringADragKeepsTheCommand()
    {
        match.Drag(match.At(0), match.At(5));
        match.driver.Key(Key.A);
        match.driver.Release(match.At(5));
        Assert.Equal([(0, 5)], match.marches);
        Assert.True(isInHand);
    }

    [Fact]
    public void AGamepadAimsWithItsStick()
    {
        var driver = match.driver;
        driver.PressPad(PadButton.West); // without the trigger, this button doesn't take a card
        Assert.False(isInHand);
        driver.HoldPad(PadButton.LeftTrigger);
        driver.PressPad(PadButton.West);
        driver.ReleasePad(PadButton.LeftTrigger);
        var aim = match.gameplay.playerInput!.skills.aim!;
        Assert.Single(aim.targets); // aiming starts at a place where the skill can be cast
        for (var i = 0; i < 200 && !aim.targets.Contains(match.points[Target]); i++)
        {
            var way = match.At(Target) - match.At(aim.place!.Value);
            driver.Send(new(InputKind.PadStick) { position = way / MathF.Max(1, way.magnitude) });
        }
        driver.Send(new(InputKind.PadStick));
        Assert.InRange(Vector2.Distance(match.points[Target].position, aim.place!.Value), 0, 0.01f); // released, it stays on the building
        driver.PressPad(PadButton.South);
        driver.Run(0.1f);
        Assert.True(isCast);
    }

    /// <summary>If its button had a function of its own, such as preparing an order, that would put the card away.</summary>
    [Fact]
    public void SecondBoosterStaysSelectedWhenTriggerIsReleasedFirst()
    {
        var match = new PlayedMatch("battle/skill-with-artifact");
        var controls = match.gameplay.playerInput!;
        var booster = controls.config.GetJoystickButton(InputAction.SelectSlot7, VL2.Database.Input.Mode.SkillsPanel);
        match.driver.HoldPad(PadButton.LeftTrigger);
        match.driver.HoldPad(booster);
        match.driver.ReleasePad(PadButton.LeftTrigger);
        match.driver.ReleasePad(booster);
        Assert.NotNull(controls.skills.aim);
    }

    [Fact]
    public void AimingInstructionsAppearUntilFirstCast()
    {
        match.driver.ClickAt(button);
        Assert.Contains("Choose somebody else's building", match.driver.Dump());
        match.Click(Target);
        match.driver.Run(0.5f);
        skill.values.cooldown = 0;
        match.me.energy.AddEnergy(500);
        match.driver.Key(Key.A);
        Assert.True(isInHand);
        Assert.DoesNotContain("Choose somebody else's building", match.driver.Dump());
        match.driver.Key(Key.G); // the same skill in another slot, as in a later battle
        Assert.DoesNotContain("Choose somebody else's building", match.driver.Dump());
        PlayerPrefs.DeleteAll();
        match.driver.Run();
        Assert.Contains("Choose somebody else's building", match.driver.Dump());
    }

    [Fact]
    public void SkillDroppedAtItsButtonIsDeselected()
    {
        match.driver.Drag(button, button + new Vector2(30, 0));
        Assert.False(isInHand || isCast);
    }

    [Fact]
    public void ClickWithoutTargetExplainsItAndKeepsSkillSelected()
    {
        match.driver.ClickAt(button);
        match.driver.ClickAt(match.At(PlayedMatch.freeLand));
        Assert.True(match.Shows("Skill|AimAtBuilding"));
        match.Click(Target);
        match.driver.Run(0.1f);
        Assert.True(isCast);
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void DragWithoutTargetDeselectsSkill(bool isFinger)
    {
        if (isFinger) Slide(button, match.At(PlayedMatch.freeLand));
        else match.driver.Drag(button, match.At(PlayedMatch.freeLand));
        Assert.True(match.Shows("Skill|AimAtBuilding"));
        Assert.False(isInHand);
        if (isFinger) Slide(match.At(0), match.At(Target));
        else match.driver.Drag(match.At(0), match.At(Target));
        Assert.Equal([(0, Target)], match.marches);
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void AfterAMissADragFromAnOwnBuildingIsAnOrder(bool isFinger)
    {
        if (isFinger) TapButton();
        else match.driver.ClickAt(button);
        if (isFinger) Tap(match.At(PlayedMatch.freeLand));
        else match.driver.ClickAt(match.At(PlayedMatch.freeLand));
        Assert.True(isInHand);
        if (isFinger) Slide(match.At(0), match.At(Target));
        else match.driver.Drag(match.At(0), match.At(Target));
        Assert.Equal([(0, Target)], match.marches);
        Assert.False(isInHand || isCast);
    }

    /// <summary>A drag that begins at the player's own village isn't meant to aim at soldiers.</summary>
    [Fact]
    public void AfterAMissADragIsAnOrderEvenWithEnemiesNearby()
    {
        var click =
            new SkillModificatorConditionMapClick { activateCondition = SkillModificatorConditionMapClick.ActivateCondition.IfFilterHasMatched };
        ChangeSkill(click, new SkillUnitsFilter { inRange = 10_000, ownerFilter = PlayersFilter.Enemies }, () =>
        {
            match.driver.ClickAt(button);
            match.driver.ClickAt(match.At(PlayedMatch.freeLand));
            var enemy = match.battle.players.players[1];
            enemy.MoveUnits([match.points.Find(point => point.owner == enemy)!], match.points[0], 1);
            match.driver.Run(1);
            Assert.NotEmpty(match.gameplay.playerInput!.skills.aim!.targets);
            match.driver.Drag(match.At(0), match.At(Target));
            Assert.Contains((0, Target), match.marches);
            Assert.False(isInHand);
        });
    }

    /// <summary>The skill could hit the building where the drag begins, but a player would mean that only if their hand had slipped.</summary>
    [Fact]
    public void AfterAMissWithASkillForOwnBuildingsADragIsAlsoAnOrder()
    {
        var click =
            new SkillModificatorConditionMapClick { activateCondition = SkillModificatorConditionMapClick.ActivateCondition.IfFilterHasMatched };
        ChangeSkill(click, new SkillPointsFilter { inRange = 60, maxAmount = 1, ownerFilter = PlayersFilter.Me }, () =>
        {
            match.driver.ClickAt(button);
            match.driver.ClickAt(match.At(PlayedMatch.freeLand));
            Assert.True(match.Shows("Skill|AimAtOwnBuilding"));
            Assert.True(isInHand);
            match.driver.Drag(match.At(0), match.At(Target));
            Assert.Equal([(0, Target)], match.marches);
            Assert.False(isInHand);
        });
    }

    /// <summary>A skill finds a building from the same places as a command to send units there.</summary>
    [Theory]
    [InlineData(0, 150)]
    [InlineData(150, 60)]
    [InlineData(0, -120)]
    public void ASkillForOneBuildingFindsItAlsoByItsRoofAndBesideIt(float right, float above)
    {
        match.driver.Drag(button, match.At(match.points[Target].position + new Vector2(right, above)));
        match.driver.Run(0.1f);
        Assert.True(isCast);
    }

    [Fact]
    public void UnitSkillOnGarrisonExplainsThatItIsTooEarly()
    {
        var click =
            new SkillModificatorConditionMapClick { activateCondition = SkillModificatorConditionMapClick.ActivateCondition.IfFilterHasMatched };
        ChangeSkill(click, new SkillUnitsFilter { inRange = 100, ownerFilter = PlayersFilter.Enemies }, () =>
        {
            match.driver.ClickAt(button);
            match.Click(0);
            Assert.True(match.Shows("Skill|NoEnemies"));
            match.Click(match.points.Find(point => point.owner == match.battle.players.players[1])!.index);
            Assert.True(match.Shows("Skill|TooEarly"));
        });
    }

    /// <summary>Soldiers march on while a player aims, so players often drop a card beside them.</summary>
    /// <param name="ranges">The distance from the soldiers, as a multiple of the skill's range.</param>
    [Theory]
    [InlineData(1.3f, true)]
    [InlineData(1.8f, false)]
    public void UnitSkillHitsOnlyIfCastNearUnits(float ranges, bool isNear)
    {
        skill.values.skill = match.battle.skills.catalog.Add(PlayedMatch.FindSkill("hail"), skill.skillInfo);
        match.battle.units.Go(match.points.Find(point => point.owner == match.battle.players.players[1])!, match.points[0], 5);
        match.driver.Run(2);
        match.driver.Key(Key.A);
        var aim = match.gameplay.playerInput!.skills.aim!;
        var nearest = aim.candidates.MinBy(soldier => soldier.position.x)!;
        var place = match.At(nearest.position - new Vector2(ranges * aim.range, 0));
        match.driver.Move(place);
        Assert.Equal((isNear, !isNear), (aim.nearbySoldier != null, aim.wouldMiss));
        match.driver.ClickAt(place);
        Assert.Equal(!isNear, isInHand);
        match.driver.Run(3);
        Assert.Equal(isNear, match.me.stats.Get(PlayerStatistic.Key.UnitsKilledByPlayerSkills) > 0);
    }

    [Fact]
    public void ASkillThatCantBeCastSaysWhy()
    {
        match.battle.skills.FindItemBySlotIndex(match.me, 1)!.values.cooldown = 5.5f;
        match.driver.Key(Key.S);
        Assert.True(match.Shows("Skill|CoolsDown", 6));
        skill.values.cooldown = 0;
        match.driver.Drag(button, match.At(Target));
        match.driver.Run(0.1f);
        match.driver.Key(Key.G);
        Assert.True(match.Shows("Skill|TooLittleEnergy"));
        Assert.False(isInHand);
    }

    [Theory]
    [InlineData("key", DragBegin, true)]
    [InlineData("drag", DragBegin, true)]
    [InlineData("key", DragEnd, true)]
    [InlineData("drag", DragEnd, false)]
    public void InstantSkillIsCastAtOnceUnlessItWaitsForDragEnd(string way, TouchActivationControl control, bool isAtOnce)
    {
        var condition = new SkillModificatorConditionInstant { touchControl = control };
        ChangeSkill(condition, new SkillPointsFilter { ownerFilter = PlayersFilter.Enemies }, () =>
        {
            if (way == "key") match.driver.Key(Key.A);
            else match.Drag(button, match.At(PlayedMatch.freeLand));
            Assert.Equal((isAtOnce, !isAtOnce), (skill.cooldown > 0, isInHand));
            match.driver.Release(match.At(PlayedMatch.freeLand));
            Assert.Equal((true, false), (skill.cooldown > 0, isInHand));
        });
    }

    [Fact]
    public void SkillWithoutRightClickCancelIsCastByRightClick()
        => ChangeSkill(new SkillModificatorConditionMapClick { cancelOnRightClick = false }, skill.skillData.items[0].filter!, () =>
        {
            match.driver.Key(Key.A);
            match.Click(Target, button: 1);
            match.driver.Run(0.1f);
            Assert.True(isCast);
        });

    [Fact]
    public void ASkillThatWaitsForAnOrderSaysSo()
    {
        var match = new PlayedMatch("battle/aim-tunnel");
        match.Click(0);
        match.driver.Run(0.5f);
        Assert.Contains("Now point from there to another building of yours", match.driver.Dump());
        Assert.Equal([0], match.selected);
        match.Drag(match.At(0), match.At(1));
        match.driver.Release(match.At(1));
        match.driver.Run(0.5f);
        Assert.DoesNotContain("Now point from there to another building of yours", match.driver.Dump());
    }

    /// <summary>If aiming found hidden units, players could use it to search the map for them.</summary>
    [Fact]
    public void AimingIgnoresHiddenUnits()
    {
        var match = new PlayedMatch("battle/aim-units");
        match.battle.units.Go(match.points.Find(point => point.owner == match.battle.players.players[1])!, match.points[0], 5);
        match.driver.Run(1);
        var aim = match.gameplay.playerInput!.skills.aim!;
        Assert.True(aim.candidates.Count == 5 && aim.targets.Count > 0);
        foreach (var unit in aim.candidates.Cast<Unit>()) unit.values.invisibleTimer = 10;
        match.driver.Run(0.1f);
        Assert.Empty(aim.candidates.Concat(aim.targets));
    }

    /// <summary>Otherwise, a card in hand would reveal who has captured which building in the dark.</summary>
    [Fact]
    public void AimingUsesTheLastKnownOwnerOfABuilding()
    {
        match.driver.Key(Key.A);
        match.driver.Run(0.1f);
        var aim = match.gameplay.playerInput!.skills.aim!;
        var taken = match.points.Find(point => point.owner == match.me)!;
        taken.SetOwner(match.battle.players.players[1]);
        aim.PointAt(match.points[Target].position);
        Assert.DoesNotContain(taken, aim.candidates); // the player hasn't seen the new owner yet
        match.driver.Run(1);
        Assert.Contains(taken, aim.candidates);
    }

    [Fact]
    public void AimingDoesntChangeMatchState()
    {
        match.battle.guard = new(match.battle);
        match.driver.ClickAt(button);
        for (var point = 0; point < match.points.Count; point++)
        {
            match.driver.Move(match.At(point));
            match.driver.Run(0.2f);
        }
        Assert.True(isInHand);
    }

    /// <summary>Changes the skill only for the duration of the test, since all matches share its record.</summary>
    private void ChangeSkill(SkillModifyConditionInfoBase condition, SkillFilterBase filter, Action test)
    {
        var element = skill.skillData.items[0];
        var usual = (element.activateCondition, element.filter);
        try
        {
            (element.activateCondition, element.filter) = (condition, filter);
            test();
        }
        finally
        {
            (element.activateCondition, element.filter) = usual;
        }
    }

    private void Slide(Vector2 from, Vector2 to)
    {
        match.driver.Touch(from);
        match.driver.Slide(to);
        match.driver.Lift(to);
    }

    private void TapButton()
    {
        match.driver.Slide(PlayedMatch.freeLand); // at the first touch, the panels make room for the buttons that only touchscreens need
        Tap(button);
    }

    private void Tap(Vector2 place)
    {
        match.driver.Touch(place);
        match.driver.Lift(place);
    }
}
