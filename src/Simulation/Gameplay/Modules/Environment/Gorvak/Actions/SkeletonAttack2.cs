using KX;
using VL2.Database.EnergySkills.Filters;
using VL2.Database.Skills;
using VL2.Gameplay.Modules.Gameplay;

namespace VL2.Gameplay.Modules.Environment.Gorvak;

/// <summary>A skill that falls on several buildings by chance, of those that it can hit.</summary>
public sealed class SkeletonAttack2 : GorvakSkillAction
{
    public int targetPointsCount = 1;

    internal override bool Execute(GorvakBoss gorvak)
    {
        var targets = ListPool<IModifiable>.Get();
        skillDataResource.items.First(element => element.isSpendsEnergy).filter!.FindPossible(targets, new(gorvak.bot, skillDataResource, default, 0, isAimed: true));
        var isAnyCast = false;
        for (var i = 0; i < int.Min(targets.Count, targetPointsCount); i++)
            isAnyCast |= Cast(gorvak, targets[gorvak.battle.random.GetInt(0, targets.Count)].position);
        ListPool<IModifiable>.Release(targets);
        return isAnyCast;
    }
}
