using VL2.Gameplay.Modules.Triggers;

namespace VL2.Database.AI.Actions;

/// <summary>Walls fall, whoever is near.</summary>
public sealed class ActionOpenWalls : ActionInfoBase
{
    /// <summary>Their places in the map's list of walls, counted from 0.</summary>
    public int[] walls = [];

    internal override void UseAction(TriggerItem script)
    {
        foreach (var wall in walls) script.battle.walls.objects[wall].Fall();
    }
}
