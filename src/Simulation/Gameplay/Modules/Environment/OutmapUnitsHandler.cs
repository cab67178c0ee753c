using VL2.Database.Map;

namespace VL2.Gameplay.Modules.Environment;

/// <summary>Sends armies from places outside the map according to a schedule.</summary>
public sealed class OutmapUnitsHandler
{
    private readonly Module environment;
    private readonly float repeatDuration;

    internal OutmapUnitsHandler(Module environment)
    {
        this.environment = environment;
        var schedule = battle.HasMode(Battle.Mode.Editor) ? null
            : battle.map.environment.outmapUnits.GetByComplexity(battle.setup.matchingParameters.aiComplexity);
        moves = [.. (schedule?.moveActions ?? []).OrderBy(move => move.time)];
        repeatDuration = schedule?.timerRepeatDuration ?? 0;
    }

    public ref Values values => ref environment.values.outmapUnits;

    /// <summary>The armies on the schedule, in the order in which they leave.</summary>
    public OutmapUnits.MoveAction[] moves { get; }

    /// <summary>Whether armies of the schedule's first round are still leaving or still to come.</summary>
    public bool hasUncompleteMoves => moves.Length > 0 && !values.isComplete;

    /// <summary>Whether the schedule repeats, so that there is no last army.</summary>
    public bool isEndless => repeatDuration > 0;

    private Battle battle => environment.battle;

    /// <summary>Seconds until an army leaves, possibly in the next round; infinite if it doesn't leave again.</summary>
    public float GetTimeLeft(int move)
    {
        var left = moves[move].time - values.timer;
        if (move >= values.nextMove) return left;
        return isEndless ? left + repeatDuration : float.PositiveInfinity;
    }

    /// <summary>
    /// Whether the player holds a place outside the map from which armies still come. It only counts until every scheduled army has left once.
    /// </summary>
    internal bool HasArmiesToCome(Player player)
    {
        if (!hasUncompleteMoves) return false;
        foreach (var point in battle.gameplay.outmapPoints)
            if (point.owner == player) return true;
        return false;
    }

    /// <summary>Whether an army of the player is on its way from outside the map.</summary>
    internal bool HasArmyOnItsWay(Player player)
    {
        foreach (var group in battle.units.groups)
            if (group.owner == player && group.fromPoint.isOutmap) return true;
        return false;
    }

    internal void AdvanceTick(float deltaTime)
    {
        if (moves.Length == 0) return;
        ref var values = ref this.values;
        while (values.nextMove < moves.Length && moves[values.nextMove].time <= values.timer) Send(moves[values.nextMove++]);
        if (!values.isComplete && values.nextMove == moves.Length && !IsAnybodyLeaving()) Complete();
        values.timer += deltaTime;
        if (!isEndless || values.timer < repeatDuration) return;
        values.timer = 0;
        values.nextMove = 0;
    }

    private void Send(OutmapUnits.MoveAction move)
        => battle.gameplay.GetPointInfo(move.from)!.garrison.Go(battle.gameplay.GetPointInfo(move.to)!, move.count, checkCount: false);

    private void Complete()
    {
        values.isComplete = true;
        foreach (var point in battle.gameplay.outmapPoints) point.SetOwner(battle.players.neutral);
    }

    /// <summary>Whether units of an army are still leaving a place outside the map.</summary>
    private bool IsAnybodyLeaving()
    {
        foreach (var group in battle.units.groups)
            if (!group.closed && group.fromPoint.isOutmap) return true;
        return false;
    }

    public struct Values
    {
        /// <summary>Seconds since the start of the current round.</summary>
        public float timer;

        /// <summary>The index of the next army.</summary>
        public int nextMove;

        /// <summary>Whether all armies of the first round have left.</summary>
        public bool isComplete;
    }
}
