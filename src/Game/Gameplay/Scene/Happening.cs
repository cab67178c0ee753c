namespace VL2.Gameplay.Scene;

/// <summary>
/// Detects events that are shown or heard only at one moment, such as a stroke of lightning. The state of the match stores the tick of the last
/// event, and <see cref="IsNew"/> returns true once for each event.
/// </summary>
internal struct Happening
{
    /// <summary>An event that is at least this number of ticks old isn't shown, because a replay has skipped it.</summary>
    private const int FreshTicks = 30;

    /// <summary>The tick of the last event that was shown. It isn't shown again when late commands roll the match back.</summary>
    private int shownTick;

    /// <param name="tick">The tick of the last event; 0 if there was none.</param>
    public bool IsNew(Battle battle, int tick)
    {
        shownTick = int.Min(shownTick, (int)battle.tick); // a replay can jump back
        var isNew = tick > shownTick && battle.tick - tick < FreshTicks;
        shownTick = int.Max(shownTick, tick);
        return isNew;
    }
}
