using VL2.Gameplay.Modules.Triggers;
using static VL2.Database.Map.AutoSkills.SkillSpline;

namespace VL2.Database.AI.Actions;

/// <summary>Lets what wanders over the map come, and go.</summary>
public sealed class ActionAutoSkills : ActionInfoBase
{
    /// <summary>All skills that wander over the map go first.</summary>
    public bool removeAll;

    /// <summary>The skills that come on all their ways, also on those that waited for the script.</summary>
    public SkillType[] autoSkillsToActivate = [];

    internal override void UseAction(TriggerItem script)
    {
        var skills = script.battle.environment.autoSkills;
        if (removeAll) skills.RemoveSkills();
        foreach (var type in autoSkillsToActivate) skills.Activate(type);
    }
}

/// <summary>Walls fall, whoever is near.</summary>
public sealed class ActionOpenWalls : ActionInfoBase
{
    /// <summary>The walls that fall, by their places in the map's list, counted from 0.</summary>
    public int[] walls = [];

    internal override void UseAction(TriggerItem script)
    {
        foreach (var wall in walls) script.battle.walls.objects[wall].Fall();
    }
}
