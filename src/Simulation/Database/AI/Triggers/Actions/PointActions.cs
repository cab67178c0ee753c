using VL2.Database.EnergySkills.Modificators;
using VL2.Database.Map;
using VL2.Gameplay.Modules;
using VL2.Gameplay.Modules.Triggers;

namespace VL2.Database.AI.Actions;

/// <summary>Sends part of a garrison from one building to another, whoever owns them.</summary>
public sealed class ActionBotMoveUnits : ActionInfoBase
{
    // Indexes of buildings.
    [PointIndex] public int sourceIndex;
    [PointIndex] public int targetIndex;
    public float percent = 50;

    internal override void UseAction(TriggerItem script)
    {
        if (script.FindPoint(sourceIndex) is not { } source || script.FindPoint(targetIndex) is not { } target || source == target) return;
        if ((int)(source.garrison.value * percent / 100) is > 0 and var count) source.garrison.Go(target, count);
    }
}

/// <summary>Gives all buildings of the enemies to the human player.</summary>
public sealed class ActionCaptureAllEnemyPoints : ActionInfoBase
{
    internal override void UseAction(TriggerItem script)
    {
        foreach (var point in script.battle.gameplay.points)
        {
            if (!script.battle.players.CompareMyRelations(point.owner, script.person, PlayersModule.PlayersFilter.Enemies)) continue;
            point.garrison.value = 1;
            point.capture.Catch(script.person);
        }
    }
}

/// <summary>Makes buildings produce more or fewer units. Bonuses of skills stay.</summary>
public sealed class ActionSetProductionCoefficient : ActionInfoBase
{
    public float productionCoefficient = 1;
    [PointIndex] public int[] pointIndex = [];
    public bool allPoints;

    /// <summary>Whether to change only the buildings of computer players.</summary>
    public bool botOnly;

    internal override void UseAction(TriggerItem script)
    {
        var percent = (int)(productionCoefficient * 100);
        foreach (var point in script.battle.gameplay.points)
            if ((allPoints || pointIndex.Contains(point.index)) && (!botOnly || script.IsBot(point.owner)))
                point.houseModule.values.productionSpeedCoefficient = percent + PointsProductionSpeedCoefficient.FindFor(point);
    }
}
