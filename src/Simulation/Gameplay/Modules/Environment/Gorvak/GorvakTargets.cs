using System.Runtime.CompilerServices;
using VL2.Gameplay.Modules.Gameplay;

namespace VL2.Gameplay.Modules.Environment.Gorvak;

/// <summary>
/// The buildings at which something of the giant's will happen. He chooses them when he begins to work on it, so that everybody can see it coming.
/// One can be named several times.
/// </summary>
public struct GorvakTargets
{
    public const int Most = 4;

    private Indices indices;

    public int count { get; private set; }

    public readonly PointInfo Get(Battle battle, int number) => battle.gameplay.GetPointInfo(indices[number])!;

    /// <summary>Adds a building. More than he has fingers for are forgotten.</summary>
    internal void Add(PointInfo point)
    {
        if (count < Most) indices[count++] = point.index;
    }

    [InlineArray(Most)]
    private struct Indices
    {
        private int first;
    }
}
