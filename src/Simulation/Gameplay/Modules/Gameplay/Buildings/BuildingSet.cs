namespace VL2.Gameplay;

/// <summary>A set of buildings of a map, by index. No map has more than 64.</summary>
public readonly record struct BuildingSet(ulong bits)
{
    public const int MaxPoints = 64;

    public bool isEmpty => bits == 0;

    public static BuildingSet Of(int[]? indexes)
    {
        var bits = 0ul;
        foreach (var index in indexes ?? []) bits |= BitOf(index);
        return new(bits);
    }

    public bool Contains(int index) => (bits & BitOf(index)) != 0;

    public bool IsWithin(BuildingSet other) => (bits & ~other.bits) == 0;

    public BuildingSet With(int index, bool isIn = true) => new(isIn ? bits | BitOf(index) : bits & ~BitOf(index));

    private static ulong BitOf(int index) => (uint)index < MaxPoints ? 1ul << index : 0;
}
