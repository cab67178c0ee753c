/*
 * Checks when an artifact worn by a hero changes that player's skills. Load puts the artifact into
 * the setup, gives the hero a reference to it and starts the battle; the tests then read the
 * resulting skills. One test looks at the conditions for its effects, another at replacing and
 * adding skills. The tournament switch is also checked on its own, from the matching result to the
 * battle flags.
 */
using Simulation.Tests.Battles.Skills;
using VL2.Database;
using VL2.Database.CustomRules;
using VL2.Database.EnergySkills;
using VL2.Database.EnergySkills.Filters;
using VL2.Gameplay;
using VL2.Gameplay.Modules;
using VL2.Managers;
using VL2.Managers.Multiplayer;

namespace Simulation.Tests.Battles.Rules;

public class ArtifactTests
{
    /// <summary>
    /// Links the artifact to the hero: the same number is the artifact's clientId and the first
    /// value of the hero's gear entry.
    /// </summary>
    private const int Number = 500;

    private readonly SlotSkillInfo card = TestSkill.Card(new SkillUnitsFilter(), 1), other = TestSkill.Card(new SkillUnitsFilter(), 1);

    /// <summary>
    /// Artifacts that could decide a match only count in matches without other people. Purely visual or audible effects always apply.
    /// </summary>
    [Theory]
    [InlineData(9, "loud")]
    [InlineData(5, "loud", true)]
    [InlineData(5, "", false, BattleFlags.NoArtifacts)]
    [InlineData(5, "", false, BattleFlags.None, true)]
    [InlineData(5, "", false, BattleFlags.None, false, true)]
    public void DecisiveArtifactsApplyOnlyAgainstBots(float cooldown, string sound, bool isShared = false, BattleFlags flags = BattleFlags.None,
        bool isForbidden = false, bool isTournament = false)
    {
        // The rule has one decisive change, a cooldown of 9 instead of 5, and one audible change.
        // So 9 with the sound means that the artifact applies in full, 5 with the sound that only
        // the harmless part does, and 5 with silence that the artifact is switched off.
        var rule = new ModSkill
        {
            skill = Header(card), mods = [new SkillNews { upgrades = [new SkillCooldown { value = 9 }, new SkillSfx { sfxOnUse = "loud" }] }],
        };
        var match = TestRule.Match(isForbidden ? [new Artifacts()] : []);
        match.header.easyBattleFlags = flags;
        var battle = Load(match, isShared, isTournament, rule);
        var skill = battle.skills.FindItemBySlotIndex(battle.Me(), 0)!.skillData;
        Assert.Equal((cooldown, sound), (skill.cooldown.value, skill.sfxOnUse.ToString()));
        // FindArtifact reports decisive artifacts only: in a shared match it finds nothing
        // although the sound has been applied.
        Assert.Equal(cooldown == 9, battle.Me().customRules.FindArtifact(card) != null);
        Assert.Null(battle.Me().customRules.FindArtifact(other));
    }

    [Theory]
    [InlineData(true, BattleFlags.NoArtifacts)]
    [InlineData(false, BattleFlags.None)]
    public void ATournamentForbidsArtifactsOnlyIfItsRulesSaySo(bool isForbidden, BattleFlags flags)
    {
        var match = new Matching.Result { useCustomTournamentConfig = true, customTournamentConfig = new() { areArtifactsDisabled = isForbidden } };
        // The mask keeps the one flag in question, so other flags that the parameters contain
        // can't disturb the comparison.
        Assert.Equal(flags, match.CreateParameters().localBattleFlags & BattleFlags.NoArtifacts);
    }

    [Fact]
    public void ArtifactCanReplaceOrAddSkill()
    {
        var battle = Load(TestRule.Match(), isShared: false, isTournament: false,
            new ReplaceSkill { skill = Header(card), replacement = Header(other) }, new AddSkill { skill = Header(other) });
        // The replacement appears in the slot of the old skill, while the added one gets a slot
        // reserved for it. The opponent has the same card but no artifact, and keeps it.
        int[] slots = [0, SkillsModule.AddedSlot];
        Assert.Equal([other, other], slots.Select(slot => battle.skills.FindItemBySlotIndex(battle.Me(), slot)?.skillInfo));
        Assert.Equal(card, battle.skills.FindItemBySlotIndex(battle.Other(), 0)!.skillInfo);
    }

    private static HeroEquipSkillHeader Header(SlotSkillInfo card) => new() { levels = [new() { level = 1, skill = card }] };

    /// <summary>Loads a match in which the first player's hero wears an artifact with these rules.</summary>
    private Battle Load(TestMatch match, bool isShared, bool isTournament, params CustomRule[] rules)
    {
        // The card must be set before CreateSetup, which builds the setup from the match.
        match.skills = [card];
        var worn = new ArtifactInfo { clientId = Number, schemes = ["#"], slotType = ArtifactSlotType.Shield, rules = rules };
        var setup = match.CreateSetup() with { gear = new([worn], [], _ => null) };
        var players = setup.matchingResult.connectedPlayers;
        players[0].user.hero.gear = [new(Number, 0, 0)];
        // A bot in the second seat makes this a match without other people.
        players[1].isBot = !isShared;
        if (isTournament)
        {
            (setup.matchingResult.useCustomTournamentConfig, setup.matchingResult.aiComplexity) = (true, AIComplexity.Easy);
            // The matching parameters are derived from the result, so they have to be created anew
            // after the tournament settings have changed.
            setup = setup with { matchingParameters = setup.matchingResult.CreateParameters() };
        }
        var battle = new Battle(setup);
        battle.Load();
        return battle;
    }
}
