/*
 * Checks how the cards, talents and lesson replacements of a match setup turn into skills in
 * slots, and how those skills are cast, stolen and reported to a server. Most tests take a setup
 * from CreateMatch, change it and pass it to Start, because the slots are read from the running
 * battle and the setup has to be complete by then. Slots are indexed from 0, and the talent is
 * found at index 4. Cast then uses a slot as a player would, with energy and cooldown in play.
 */
using VL2.Database;
using VL2.Database.EnergySkills.Filters;
using VL2.Database.EnergySkills.Modificators;
using VL2.Gameplay;
using VL2.Gameplay.Host;
using VL2.Gameplay.SkillVariants;

namespace Simulation.Tests.Battles.Skills;

/// <summary>Tests which skills exist in a match, and which player has them.</summary>
public class SkillsOfAMatchTests
{
    /// <summary>
    /// The variant applies from 5 kills up to but not including 8, so 0, 5 and 8 kills give the
    /// usual, the bloody and again the usual form. The player's talent (3, 2) matches the header's
    /// clientId 3 and its level 2.
    /// </summary>
    [Fact]
    public void TalentVariantsChangeWithKillsAndShareCooldown()
    {
        var (usual, bloody) = (Card(), Card());
        var talent = new HeroTalentSkillHeader
        {
            clientId = 3,
            levels = [new() { level = 2, skill = usual }],
            variants = [new() { filter = new UnitKills { minUnitKills = 5, maxUnitKills = 8 }, skill = bloody }],
        };
        var setup = CreateMatch(Card()).CreateSetup();
        setup.findHero(1, 1)!.talentSkills = [new() { skill = talent }];
        foreach (var player in setup.matchingResult.connectedPlayers) player.user.hero.talent = new(3, 2);
        var battle = Start(setup);
        var caster = battle.players.players[0];
        // The spread runs the lambda in order, so each lookup sees the kill count set just before
        // it. It leaves the count at 8, and the cast below therefore uses the usual form.
        SlotSkillInfo?[] forms = [.. new[] { 0, 5, 8 }.Select(kills =>
        {
            caster.values.kills = kills;
            return battle.skills.FindItemBySlotIndex(caster, 4)!.skillInfo;
        })];
        Assert.Equal([usual, bloody, usual], forms);
        Cast(caster, 4);
        caster.values.kills = 5;
        // The bloody form has not been cast itself, yet it is blocked by the cast of the usual
        // one. Slot 0 is still ready, which shows that energy is not the reason and that the
        // cooldown belongs to one slot.
        Assert.False(battle.skills.FindItemBySlotIndex(caster, 4)!.CanBeActivated(checkCooldown: true));
        Assert.True(battle.skills.FindItemBySlotIndex(caster, 0)!.CanBeActivated(checkCooldown: true));
    }

    [Theory]
    [InlineData(false, "0 1 4")]
    [InlineData(true, "0")] // a new player's first battle stays simple
    public void HeroWithoutChosenSkillsGetsDefaultCardsAndTalent(bool isLesson, string expected)
    {
        // Two cards fill slots 0 and 1, and the talent goes to slot 4 although the player has not
        // picked one. The empty second talent entry must not disturb this.
        var setup = CreateMatch(Card(), Card()).CreateSetup();
        setup.mapHeader.tutorial = isLesson;
        setup.findHero(1, 1)!.talentSkills = [new() { skill = new() { clientId = 3, levels = [new() { level = 1, skill = Card() }] } }, new()];
        var caster = Start(setup).players.players[0];
        Assert.Equal(expected,
            string.Join(' ', Enumerable.Range(0, 5).Where(slot => caster.battle.skills.FindItemBySlotIndex(caster, slot) != null)));
    }

    /// <summary>The card is in the same slot in all later battles, with the same key.</summary>
    [Fact]
    public void LessonCardIsTheOnlyOneAndKeepsItsSlot()
    {
        var setup = CreateMatch(Card(), Card()).CreateSetup();
        setup.mapHeader.tutorial = true;
        // Slot3 is index 2. The two cards of the match must not appear beside the replacement, not
        // even in slots 0 and 1.
        setup.mapHeader.players![0].skillReplacement.replacementItems =
            [new() { slotType = SkillSlotType.Slot3, skill = new() { levels = [new() { level = 1, skill = Card() }] } }];
        var caster = Start(setup).players.players[0];
        Assert.Equal([2], Enumerable.Range(0, 5).Where(slot => caster.battle.skills.FindItemBySlotIndex(caster, slot) != null));
    }

    /// <summary>The thief's own skill differs from the others'.</summary>
    [Fact]
    public void StolenSkillUsesThiefsSlotAndIsStolenOncePerCast()
    {
        var (own, others) = (Card(), Card());
        // Without a different clientId both cards would have equal content, and the test could
        // hardly tell the thief's skill from the stolen one.
        own.skillDescription!.skillResource!.clientId = 1;
        var match = CreateMatch(others);
        var setup = match.CreateSetup();
        setup.mapHeader.players![0].skillReplacement.replacementItems =
            [new() { slotType = SkillSlotType.Slot1, skill = new() { levels = [new() { level = 1, skill = own }] } }];
        var battle = Start(setup);
        var (thief, victim, skills) = (battle.players.players[0], battle.players.players[1], battle.skills);
        Assert.Equal(own, skills.FindItemBySlotIndex(thief, 0)!.skillInfo);
        // There is nothing to steal until the victim has cast. That one cast then allows one
        // theft, so the second attempt fails.
        Assert.False(skills.theft.StealSkill(thief, 0));
        Cast(victim, 0);
        Assert.True(skills.theft.StealSkill(thief, 0));
        Assert.False(skills.theft.StealSkill(thief, 0));
        Assert.Equal(others, skills.FindItemBySlotIndex(thief, 0)!.skillInfo);
        Cast(thief, 0);
        // Both casts aim at (0, 0), where the first building stands, and the other is 300 away,
        // beyond the range of 100. The victim's cast and the thief's cast thus leave one effect
        // each on this building.
        Assert.Equal(2, battle.gameplay.points[0].modificators.Count());
        skills.theft.ClearSkillOverride(thief, 0);
        Assert.Equal(own, skills.FindItemBySlotIndex(thief, 0)!.skillInfo);
    }

    /// <summary>
    /// The match has no cards, so the effect can only come from the building's own skill. The other
    /// building is 300 away, outside the range of 100, and keeps 0.
    /// </summary>
    [Fact]
    public void ABuildingCanBeginUnderASkillOfItsOwn()
    {
        var match = CreateMatch();
        match.map.points.list[1].autostartSkillResource = Card().skillDescription!.skillResource;
        var battle = match.Load();
        battle.Run(1);
        Assert.Equal([0, 0.5f], battle.gameplay.points.Select(point => point.defence.values.suppressDefenseCoefficient));
    }

    /// <summary>Both players have the same skills, but only one of them is local.</summary>
    [Fact]
    public void ServerIsToldOfCastsAndRevertedCasts()
    {
        var server = new Server();
        var battle = new TestMatch { skills = [Card()], isMultiplayer = true, host = new() { server = server, localPlayers = new TestProfile(1) } }
            .Add(0, 0, 1, 5).Add(300, 0, 2, 20).Load();
        // The state must be saved before the casts, so that restoring it takes them back.
        var before = battle.SaveState();
        foreach (var player in battle.players.players) Cast(player, 0);
        battle.skills.Update(0);
        // A second update must not report the same cast again.
        battle.skills.Update(0);
        Assert.Equal(["0 has cast 0"], server.heard);
        // The cast is missing from the restored state, and the next update tells the server so.
        battle.RestoreState(before);
        battle.skills.Update(0);
        Assert.Equal(["0 has cast 0", "0 has not cast 0"], server.heard);
    }

    private static SlotSkillInfo Card()
        => TestSkill.Card(new SkillPointsFilter { inRange = 100, oneNearest = true }, 10,
            new PointsSuppressDefense { supressDefenseCoefficient = 0.5f });

    private static TestMatch CreateMatch(params SlotSkillInfo[] cards)
        => new TestMatch { skills = cards, isMultiplayer = true }.Add(0, 0, 1, 5).Add(300, 0, 2, 20);

    /// <summary>
    /// Load must come before Start. Tests that edit the setup use this instead of TestMatch.Load,
    /// which leaves no room for changes.
    /// </summary>
    private static Battle Start(BattleSetup setup)
    {
        var battle = new Battle(setup);
        battle.Load();
        battle.Start();
        return battle;
    }

    /// <summary>
    /// The 50 energy covers the cost of 10. The cooldown is checked as for a real player, and the
    /// default position is (0, 0).
    /// </summary>
    private static void Cast(Player player, int slot)
    {
        player.energy.AddEnergy(50);
        player.battle.skills.FindItemBySlotIndex(player, slot)!.ActivateElement(0, default, isActivatedByPlayer: true, force: false,
            checkCooldown: true);
    }

    private sealed class Server : IMatchServer
    {
        public readonly List<string> heard = [];

        void IMatchServer.OnSkillUsed(Player owner, long tick, int slotIndex) => heard.Add($"{owner.index} has cast {slotIndex}");

        void IMatchServer.OnSkillReverted(Player owner, long tick, int slotIndex) => heard.Add($"{owner.index} has not cast {slotIndex}");
    }
}
