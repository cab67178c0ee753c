using System.Runtime.CompilerServices;
using VL2.Gameplay.Modules.Gameplay;

namespace VL2.Gameplay.Modules.Environment.Gorvak;

/// <summary>The buildings that the giant's current action affects. He chooses them in advance, so that players can see them marked.</summary>
public struct GorvakTargets
{
    public const int Most = 4;

    private Indices indices;

    public int count { get; private set; }

    public readonly PointInfo Get(Battle battle, int number) => battle.gameplay.GetPointInfo(indices[number])!;

    /// <summary>Adds a building. Any beyond the maximum are ignored.</summary>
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
