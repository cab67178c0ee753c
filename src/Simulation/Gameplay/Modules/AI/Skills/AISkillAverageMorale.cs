using VL2.Database.EnergySkills;

namespace VL2.Gameplay.Modules.AI.Skills;

/// <summary>Shares the morale of all when others have much more of it.</summary>
public sealed class AISkillAverageMorale(AIBase ai, SkillItem skill) : AISkillAssistantBase(ai, skill)
{
    /// <summary>How many stars below the average the player's morale must be.</summary>
    private const float LeastGain = 2;

    protected override bool TryToUseSkill()
    {
        var average = battle.players.alivePlayers.Average(other => other.morale.GetMoraleStarsCount());
        return player.morale.GetMoraleStarsCount() + LeastGain <= average && FindBestTarget(_ => 0) is { } anywhere && UseSkill(anywhere.position);
    }
}
