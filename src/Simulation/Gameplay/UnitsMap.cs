using VL2.Gameplay.Modules.Units;

namespace VL2.Gameplay;

/// <summary>
/// Where the living units of one player stand in this tick: towers and armed units find their targets by it. It is built anew in
/// every tick and therefore no part of the state.
/// </summary>
public sealed class UnitsMap
{
    public void Clear() => throw new NotImplementedException();

    public void Set(Unit unit) => throw new NotImplementedException();

    /// <summary>A target for an armed unit, in the direction in which it looks.</summary>
    public int GetTarget(Unit source, float range) => throw new NotImplementedException();
}
