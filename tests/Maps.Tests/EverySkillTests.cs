using VL2.Database.Skills;
using VL2.Gameplay;
using VL2.Gameplay.Host;
using VL2.Gameplay.Modules;
using VL2.Gameplay.Scripts;

namespace Maps.Tests;

public class EverySkillTests
{
    /// <summary>In these matches, all players cast all their skills again and again.</summary>
    [Theory]
    [MemberData(nameof(TestDecks.all), MemberType = typeof(TestDecks))]
    public void EverySkillLeadsToTheSameMatchForEverybody(string deck)
    {
        List<Battle> runs = [];
        Assert.Null(new SyncCheck(Create, seed: 6, ticks: 900).FindDifference());
        Assert.Empty(TestDecks.FindUnused(runs[0]));

        Battle Create(BattleServices host)
        {
            var createModule = host.createModule;
            host.createModule = (slot, battle) => slot == ModuleSlot.Performance ? new ContinuousCasting(battle) : createModule(slot, battle);
            runs.Add(MapMatch.Create("maps/two-fords", host, isMultiplayer: true, deck: deck));
            return runs[^1];
        }
    }
}

/// <summary>Makes all players cast one skill after the other. As a part of the match, this happens in the same way on every computer.</summary>
internal sealed class ContinuousCasting(Battle battle) : ModuleBase(battle)
{
    private const int TicksBetweenCasts = 23;

    private readonly List<IModifiable> targets = [];

    public override void AdvanceTick(float deltaTime)
    {
        if (battle.tick % TicksBetweenCasts != 0) return;
        var turn = (int)battle.tick / TicksBetweenCasts;
        foreach (var player in battle.players.players)
            if (battle.skills.FindItemBySlotIndex(player, turn % (SkillsModule.TalentSlot + 1)) is { } skill) Cast(player, skill, turn);
    }

    /// <summary>Casts a skill at a place where it has a target, each time at a different one.</summary>
    private void Cast(Player player, VL2.Database.EnergySkills.SkillItem skill, int turn)
    {
        targets.Clear();
        skill.skillData.items[0].filter?.FindPossible(targets, new(player, skill.skillData, default));
        var place = targets.Count == 0 ? default : targets[turn * 7 % targets.Count].position;
        skill.ActivateElement(0, place, isActivatedByPlayer: true, force: true, checkCooldown: false);
    }
}
