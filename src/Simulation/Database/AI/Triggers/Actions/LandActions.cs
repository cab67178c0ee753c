using VL2.Gameplay.Modules.Triggers;
using static VL2.Database.Map.AutoSkills.SkillSpline;

namespace VL2.Database.AI.Actions;

/// <summary>Starts or removes the skills that wander over the map without being cast by a player.</summary>
public sealed class ActionAutoSkills : ActionInfoBase
{
    /// <summary>Whether to remove all wandering skills first.</summary>
    public bool removeAll;

    /// <summary>The types of skills to start or restart, including skills that are disabled at the beginning of the match.</summary>
    public SkillType[] autoSkillsToActivate = [];

    internal override void UseAction(TriggerItem script)
    {
        var skills = script.battle.environment.autoSkills;
        if (removeAll) skills.RemoveSkills();
        foreach (var type in autoSkillsToActivate) skills.Activate(type);
    }
}

/// <summary>Makes walls fall at once.</summary>
public sealed class ActionOpenWalls : ActionInfoBase
{
    /// <summary>The indexes of the walls in the map's list.</summary>
    public int[] walls = [];

    internal override void UseAction(TriggerItem script)
    {
        foreach (var wall in walls) script.battle.walls.objects[wall].Fall();
    }
}
