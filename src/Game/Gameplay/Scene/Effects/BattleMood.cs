/*
 * Counts the visible groups afresh in each update and compares the totals with the battle's
 * limits, so tension ends as soon as no limit is met.
 */
using Stage.Scene;
using Stage.Sounds;
using VL2.Database;

namespace VL2.Gameplay.Scene.Effects;

/// <summary>Lets the music grow tense while the player sees armies march against each other.</summary>
public sealed class BattleMood(GameplayComponent root) : Node
{
    private Battle battle => root.battle;

    protected override void Update(float elapsed)
    {
        var now = new BattleParametersInfo.Audio.Item();
        foreach (var group in battle.units.groups)
        {
            if (!root.perception.IsVisible(group)) continue;
            now.groupsCount++;
            now.unitsInGroups += group.countWithoutDead;
            var (from, to) = (group.fromPoint.owner, group.toPoint.owner);
            // Two groups marching to the same point count twice.
            if (from != to && !to.info.isNeutral) now.pointsUnderAttack++;
        }
        Sound.isTense = IsReached(now);
    }

    private bool IsReached(in BattleParametersInfo.Audio.Item now)
    {
        // One variant is enough, but it must be met in full: 30 units in 2 groups fail one that
        // asks for 20 units in 3 groups.
        foreach (var limit in battle.parameters.audio.variants)
            if (now.unitsInGroups >= limit.unitsInGroups && now.groupsCount >= limit.groupsCount
                && now.pointsUnderAttack >= limit.pointsUnderAttack) return true;
        return false;
    }
}
