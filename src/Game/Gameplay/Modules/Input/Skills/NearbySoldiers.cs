using KX;
using VL2.Gameplay.Modules.Units;

namespace VL2.Gameplay.Modules.Input;

/// <summary>
/// Finds the soldiers that a player means who points beside them. That happens easily, since soldiers march on while the player aims.
/// </summary>
internal static class NearbySoldiers
{
    /// <summary>The greatest distance between the soldiers and the pointer, as a multiple of the skill's range.</summary>
    private const float Tolerance = 1.5f;

    /// <summary>The greatest distance between the soldiers and the middle of the skill's area, as a multiple of the skill's range.</summary>
    private const float MaxLead = 0.5f;

    /// <summary>For how many seconds of their march the skill is cast ahead of the soldiers.</summary>
    private const float LeadTime = 1;

    /// <summary>The nearest soldier that the skill could hit; null if all are too far from the place where the player points.</summary>
    public static Unit? Find(SkillAim aim, Vector2 place)
    {
        var (battle, reach) = (aim.skill.battle, aim.range * Tolerance);
        return aim.candidates.OfType<Unit>()
            .Where(unit => Geometry.IsInEllipse(unit.position, place, reach, reach * battle.parameters.world.aspectRatio)
                && battle.multiscreen.IsPointInsideScreen(aim.skill.owner, unit.position))
            .MinBy(unit => (unit.position - place).sqrMagnitude);
    }

    /// <summary>A place a little ahead of the soldier, but so near that the skill still hits them there.</summary>
    public static Vector2 FindPlaceAhead(SkillAim aim, Unit soldier)
    {
        if (!soldier.pace.GetPositionInTime(LeadTime, out var ahead, out _)) return soldier.position;
        var (way, maxLead) = (ahead - soldier.position, aim.range * aim.skill.battle.parameters.world.aspectRatio * MaxLead);
        return soldier.position + way * float.Min(1, maxLead / float.Max(way.magnitude, 1));
    }
}
