namespace VL2.Gameplay.Scene;

/// <summary>
/// Detects a new event in the match, such as a stroke of lightning, so that it is shown or heard only once. The state of the match contains only the
/// tick of the last such event.
/// </summary>
internal struct MatchEventDetector
{
    /// <summary>An event that is at least this number of ticks old isn't shown any more, for example after a jump in a replay.</summary>
    private const int FreshTicks = 30;

    /// <summary>Events up to this tick have already been shown or skipped.</summary>
    private int shownTick;

    /// <param name="tick">The tick of the last event; 0 if there was none.</param>
    public bool IsNew(Battle battle, int tick)
    {
        shownTick = int.Min(shownTick, (int)battle.tick); // after a jump back in a replay, later events are shown again
        var isNew = tick > shownTick && battle.tick - tick < FreshTicks;
        shownTick = int.Max(shownTick, tick);
        return isNew;
    }
}
