using VL2.Database.Skills;
using VL2.Gameplay;
using VL2.Gameplay.Modules;

namespace Maps.Tests;

/// <summary>Lets one skill after the other happen to somebody, as a part of the match: the same on every machine.</summary>
internal sealed class RestlessHeroes(Battle battle) : ModuleBase(battle)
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

    /// <summary>Where it can hit somebody, each time somebody else.</summary>
    private void Cast(Player player, VL2.Database.EnergySkills.SkillItem skill, int turn)
    {
        targets.Clear();
        skill.skillData.items[0].filter?.FindPossible(targets, new(player, skill.skillData, default));
        var place = targets.Count == 0 ? default : targets[turn * 7 % targets.Count].position;
        skill.ActivateElement(0, place, isActivatedByPlayer: true, force: true, checkCooldown: false);
    }
}
