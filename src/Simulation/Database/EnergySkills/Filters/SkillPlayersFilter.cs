using VL2.Database.Skills;
using VL2.Gameplay.Modules;

namespace VL2.Database.EnergySkills.Filters;

/// <summary>Chooses players, wherever the skill is cast.</summary>
public sealed class SkillPlayersFilter : SkillFilterBase
{
    public PlayersModule.PlayersFilter playerFilter;

    public override bool Find(List<IModifiable> result, in SkillCast cast)
    {
        result.Clear();
        foreach (var player in cast.battle.players.players)
            if (cast.battle.players.CompareMyRelations(player, cast.owner, playerFilter)) result.Add(player);
        return true;
    }
}
