namespace VL2.Gameplay.Modules.Units;

/// <summary>
/// On which step of its lane each unit was found last, by its slot. It is still there or close by, so nobody has to search the whole lane.
/// A wrong step only takes longer: that's why these are no part of the state, and units of very large armies may share one.
/// </summary>
internal sealed class LastSteps
{
    private const int Count = 1 << 13;

    private readonly ushort[] steps = new ushort[Count];

    public ref ushort this[int slot] => ref steps[slot & (Count - 1)];
}
