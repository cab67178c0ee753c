using VL2.Database.Map;
using VL2.Gameplay.Modules;
using VL2.Gameplay.Modules.Triggers;

namespace VL2.Database.AI.Conditions;

/// <summary>A player has taken this building from an enemy or from the neutral side.</summary>
public sealed class ConditionPointCaptured : ConditionInfoBase
{
    [PointIndex] public int index;

    /// <summary>The new owner, relative to the human player.</summary>
    public PlayersModule.PlayersFilter newOwner;

    /// <summary>The seat of the new owner; null for any seat.</summary>
    public PlayerInfo? seat;

    internal override bool IsMet(TriggerItem script, ref TriggerItem.ConditionState state)
    {
        if (script.FindPoint(index) is not { } point) return false;
        var (players, oldOwner) = (script.battle.players, point.capture.lastOwner);
        return oldOwner != null && !players.InAlliance(oldOwner, point.owner) && players.CompareMyRelations(point.owner, script.person, newOwner)
            && (seat == null || point.owner.info.color == seat.color);
    }
}
