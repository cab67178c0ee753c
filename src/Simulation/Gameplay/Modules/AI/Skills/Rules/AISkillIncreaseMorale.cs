using VL2.Database.EnergySkills;
using VL2.Database.EnergySkills.Modificators;

namespace VL2.Gameplay.Modules.AI.Skills.Rules;

/// <summary>Lifts the morale of the player's army when much is at stake against those whose morale isn't lower.</summary>
public sealed class AISkillIncreaseMorale(AIBase ai, SkillItem skill) : AISkillMoment(ai, skill)
{
    private readonly float starsCount = FindEffect<PlayersIncreaseMorale>(skill)?.increaseLevel ?? 0;

    /// <summary>Waits until all of it counts: what goes beyond the highest level would be lost.</summary>
    protected override bool TryToUseSkill() => GetLevel(player) + starsCount < battle.morale.levelsCount && base.TryToUseSkill();

    protected override bool Helps(Player enemy) => GetLevel(player) <= GetLevel(enemy);

    private static int GetLevel(Player of) => of.values.morale.currentMoraleIndex;
}
