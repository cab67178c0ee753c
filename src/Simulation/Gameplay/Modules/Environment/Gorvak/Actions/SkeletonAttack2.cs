/*
 * Aim draws buildings from what the skill's own filter finds possible, and Execute casts the skill
 * at each one stored.
 */
using VL2.Database.Skills;
using VL2.Gameplay.Modules.Gameplay;

namespace VL2.Gameplay.Modules.Environment.Gorvak;

/// <summary>A skill that falls on several buildings by chance, of those that it can hit.</summary>
public sealed class SkeletonAttack2 : GorvakSkillAction
{
    public int targetPointsCount = 1;

    internal override bool Aim(GorvakBoss gorvak, ref GorvakTargets targets)
    {
        var possible = new List<IModifiable>();
        // First throws if no item spends energy, so the skill needs such an item, with a filter.
        skillDataResource.items.First(element => element.isSpendsEnergy).filter!.FindPossible(possible,
            new(gorvak.bot, skillDataResource, default, 0, isAimed: true));
        // Draws don't remove anything from the list, so two may hit the same entry; one that isn't
        // a building adds nothing.
        for (var i = 0; i < int.Min(possible.Count, targetPointsCount); i++)
            if (possible[gorvak.battle.random.GetInt(0, possible.Count)] is PointInfo point) targets.Add(point);
        return targets.count > 0;
    }

    internal override bool Execute(GorvakBoss gorvak, in GorvakTargets targets) => CastAtAll(gorvak, targets);
}
