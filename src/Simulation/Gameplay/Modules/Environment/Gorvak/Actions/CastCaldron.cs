/*
 * Aim stores one of the player's houses, towers or smithies in the targets, and Execute then casts
 * the skill at its position.
 */
using VL2.Gameplay.Modules.Gameplay;

namespace VL2.Gameplay.Modules.Environment.Gorvak;

/// <summary>A skill for the player's best building, or for the fullest one.</summary>
public sealed class CastCaldron : GorvakSkillAction
{
    private const PointInfo.Type Kinds = PointInfo.Type.House | PointInfo.Type.Tower | PointInfo.Type.Smithy;

    internal override bool Aim(GorvakBoss gorvak, ref GorvakTargets targets)
    {
        var owner = gorvak.player;
        PointInfo? best = null, fullest = null;
        foreach (var point in gorvak.battle.gameplay.points)
        {
            if (point.owner != owner || (point.type & Kinds) == 0) continue;
            // Only a higher level replaces the choice, so of levels 2, 3, 3 the second point
            // stays.
            if (best == null || point.level > best.level) best = point;
            if (fullest == null || point.garrison.value > fullest.garrison.value) fullest = point;
        }
        // The first suitable point sets both variables, so fullest can't be null when best isn't.
        if (best != null) targets.Add(gorvak.battle.random.GetBool() ? best : fullest!);
        return best != null;
    }

    internal override bool Execute(GorvakBoss gorvak, in GorvakTargets targets) => CastAtAll(gorvak, targets);
}
