namespace VL2.Gameplay.Scene;

/// <summary>
/// Something that can only be seen or heard at one moment, such as a strike of lightning. The state of the match says at which tick it happened last,
/// and this tells once that it is time to show it.
/// </summary>
internal struct Happening
{
    /// <summary>Ticks after which it is too late to show something: a replay has skipped it.</summary>
    private const int FreshTicks = 30;

    /// <summary>The tick of the last time that was seen. When late commands take the match back it isn't seen again.</summary>
    private int shownTick;

    /// <param name="tick">The tick at which the thing happened last; 0 if it never has.</param>
    public bool IsNew(Battle battle, int tick)
    {
        shownTick = int.Min(shownTick, (int)battle.tick); // a replay can be wound back
        var isNew = tick > shownTick && battle.tick - tick < FreshTicks;
        shownTick = int.Max(shownTick, tick);
        return isNew;
    }
}
