using VL2.Gameplay.Modules.Units;
using static VL2.Database.UnitInfoAnimated;
using ZoneType = VL2.Database.Map.ZoneType;

namespace VL2.Gameplay.Scene.Units;

/// <summary>What a living unit is about, as its body shows.</summary>
internal static class UnitDoing
{
    /// <summary>So far from a building of somebody else soldiers raise their weapons.</summary>
    private const float StormDistance = 110;

    public static AnimationClipType Find(Unit unit, UnitGroup group, bool storms)
    {
        ref var values = ref unit.values;
        if (values.freezeTimer > 0) return AnimationClipType.Move; // it stays as the frost has found it, in the middle of a step
        if (values.attackValues.shootDelayTimer > 0) return AnimationClipType.Attack;
        if (values.attackValues.moveDelayTimer > 0 || values.hold.skill != 0 || group.values.stunDuration > 0 || group.route.isFlying)
            return AnimationClipType.Idle;
        if (storms && unit.pace.distanceToPoint < StormDistance) return AnimationClipType.Attack;
        return values.lastOnFireTimer > 0 || (values.zone & ZoneType.UseCrawlAnimation) != 0 ? AnimationClipType.Crawl : AnimationClipType.Move;
    }
}
