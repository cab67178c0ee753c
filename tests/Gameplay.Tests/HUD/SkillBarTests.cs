using KX;
using Stage.Input;
using Stage.Texts;
using Stage.Windows;
using VL2.Database;
using VL2.Database.Managers;
using VL2.Gameplay;
using VL2.Gameplay.Modules;
using VL2.Gameplay.Scene.Orders;

namespace Gameplay.Tests.HUD;

public class SkillBarTests
{
    /// <summary>The first form is reached with 30 beaten enemies, the second with 60, and the match forbids the third.</summary>
    [Theory]
    [InlineData(0, "0%, 0%, locked", "Bone March")]
    [InlineData(15, "50%, 0%, locked", "Bone March")]
    [InlineData(45, "100%, 50%, locked", "Gust")]
    [InlineData(95, "100%, 100%, locked", "Paper Army")]
    public void TalentCardReachesItsFormsByKills(int kills, string progress, string now)
    {
        var match = new PlayedMatch("battle/talent");
        match.me.values.kills = kills;
        match.driver.Run(0.1f);
        Assert.Contains(progress, match.driver.Dump());
        Assert.Contains($"button \"{now}\"\n", match.driver.Dump());
    }

    /// <summary>The message comes only once, even if the match is rolled back for a moment.</summary>
    [Fact]
    public void PlayersHearThatTheirTalentHasGrown()
    {
        var match = new PlayedMatch("battle/talent");
        foreach (var (kills, seconds, lines) in new[] { (0, 8, 0), (30, 0.2f, 1), (29, 0.2f, 1), (31, 0.2f, 1) })
        {
            match.me.values.kills = kills;
            match.driver.Run(seconds);
            Assert.Equal(lines, match.driver.Dump().Split("Your talent card can do more now: Gust").Length - 1);
        }
    }

    /// <summary>Such a skill has a cooldown at the start of the match and after each cast, but needs no energy.</summary>
    [Fact]
    public void TheSkillOfAnArtifactCostsTimeInsteadOfEnergy()
    {
        var match = new PlayedMatch("battle/added-skill");
        match.me.energy.AddEnergy(-match.me.energy.skillEnergy);
        foreach (var (first, next, look) in new[] { (20, 0, " disabled"), (0, 0, "\n"), (0, 20, " disabled") })
        {
            match.battle.skills.FindItemBySlotIndex(match.me, SkillsModule.AddedSlot)!.cooldown = first;
            match.me.values.specialSkillCooldown = next;
            match.driver.Run(0.1f);
            Assert.Contains($"button \"Bookmark\"{look}", match.driver.Dump());
        }
    }

    [Fact]
    public void SilencedSkillIsDeselected()
    {
        var match = new PlayedMatch("battle/skills");
        match.driver.ClickAt(match.driver.Find("Chains").placeOnStage.center);
        Assert.NotNull(match.gameplay.playerInput!.skills.aim);
        match.battle.skills.FindItemBySlotIndex(match.me, 0)!.values.cooldown = 3;
        match.driver.Run(0.1f);
        Assert.Null(match.gameplay.playerInput.skills.aim);
    }

    /// <summary>A friend's gamepad doesn't replace the first player's mouse.</summary>
    [Fact]
    public void MouseTooltipDisappearsWhenGamepadIsUsed()
    {
        const int Friend = 1;
        var match = new PlayedMatch("battle/skills");
        Pad.Get(Friend).isTaken = true;
        var card = match.driver.Find("Chains").placeOnStage.center;
        match.driver.Move(card);
        Assert.True(IsExplained());
        match.driver.PressPad(PadButton.Up, Friend);
        Assert.True(IsExplained());
        match.driver.PressPad(PadButton.Up);
        Assert.False(IsExplained());
        match.driver.Move(card + new Vector2(1, 0));
        Assert.True(IsExplained());

        bool IsExplained()
        {
            match.driver.Run(1);
            return WindowSystem.Windows.OfType<TipWindow>().Any();
        }
    }

    /// <summary>Large text leaves little room for both notes.</summary>
    [Fact]
    public void TheReasonForAMissDoesntCoverTheInstructions()
    {
        var match = new PlayedMatch("battle/skills");
        match.driver.Resize(1024, 768, 1.6f);
        match.driver.Settle();
        match.driver.ClickAt(match.driver.Find("Chains").placeOnStage.center);
        match.driver.Settle();
        var tip = (WindowObject)match.driver.Find("A right click puts it away").parent!.parent!;
        match.driver.ClickAt(new(tip.placeOnStage.center.x, tip.placeOnStage.yMax + 60));
        match.driver.Run(0.5f);
        Assert.NotInRange(match.gameplay.hud!.FindInChildren<RefusedActionText>()!.position.y, tip.placeOnStage.yMin, tip.placeOnStage.yMax);
    }

    /// <summary>A long touch on a skill asks what it does.</summary>
    [Fact]
    public void ALongPressExplainsTheSkillAndDoesNothingElse()
    {
        var match = new PlayedMatch("battle/skills");
        var button = match.driver.Find("Chains").placeOnStage.center;
        match.driver.Touch(button);
        Assert.DoesNotContain("Ready again after", match.driver.Dump());
        match.me.values.passiveSkills.skillsCooldown = 1.6f; // the hero's cooldowns are shorter than the card says
        match.driver.Run(0.6f);
        Assert.Contains("Ready again after 12.5\u00a0s", match.driver.Dump());
        match.driver.Lift(button);
        match.driver.Run(0.6f);
        Assert.DoesNotContain("Ready again after", match.driver.Dump());
        Assert.Null(match.gameplay.playerInput!.skills.aim);
    }

    /// <summary>A card counts as the same card after it has reached its next level.</summary>
    [Fact]
    public void ACardIsExplainedOnlyUntilItsFirstUse()
    {
        var match = new PlayedMatch("battle/skills");
        var casting = match.gameplay.playerInput!.skills;
        match.driver.ClickAt(match.driver.Find("Chains").placeOnStage.center);
        var cast = casting.aim!.skill;
        Assert.False(casting.Knows(cast));
        foreach (var building in match.points)
            if (casting.aim != null) match.driver.ClickAt(match.gameplay.camera.WorldToScreen(building.position));
        Assert.NotEmpty(match.battle.skills.history.all);

        var later = new PlayedMatch("battle/skills");
        var skill = later.battle.skills.FindItemBySlotIndex(later.me, 0)!;
        foreach (var (card, isKnown) in new[] { ("chains", true), ("hail", false) })
        {
            var better = DatabaseManager.GetFilteredFirst<HeroEquipSkillHeader>(found => found.name == $"skills/{card}")!.GetLevelInfo(5);
            skill.values.skill = later.battle.skills.catalog.Add(skill.skillData, better);
            Assert.Equal(isKnown, later.gameplay.playerInput!.skills.Knows(skill));
        }
    }

    /// <summary>Between the panels the map can be seen, but no part of it that matters in the match.</summary>
    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void CardsCantBeCastBetweenPanels(bool isDragged)
    {
        var match = new PlayedMatch("battle/aim-place");
        var (button, gap) = (match.driver.Find("Balloon Gun").placeOnStage.center, new Vector2(300, 700));
        match.gameplay.playerInput!.skills.DeselectCard();
        if (isDragged) match.driver.Drag(button, gap);
        else
        {
            match.driver.ClickAt(button);
            match.driver.ClickAt(gap);
        }
        match.driver.Run(0.1f);
        Assert.Null(match.gameplay.playerInput.skills.aim);
        Assert.Empty(match.battle.skills.history.all);
    }

    [Fact]
    public void EnemySkillsShowTooltip()
    {
        var match = new PlayedMatch();
        var theirs = match.battle.skills.FindItemBySlotIndex(match.battle.players.players[1], 0)!; // chosen at random from their deck
        match.driver.Move(match.driver.Find(Localization.Get(theirs.skillInfo!.skillDescription!.title)).placeOnStage.center);
        match.driver.Run(0.6f);
        Assert.Contains("Ready again after", match.driver.Dump());
        match.battle.AddFlags(BattleFlags.NoSkills);
        match.driver.Run(0.1f);
        Assert.DoesNotContain("skill \"", match.driver.Dump());
    }
}
