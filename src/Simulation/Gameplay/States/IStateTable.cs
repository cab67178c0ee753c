namespace VL2.Gameplay.States;

/// <summary>
/// One part of what a match remembers from tick to tick. Its records hold plain values and ids, never references, so whole
/// tables can be copied, hashed and compared without knowing what is in them: no new field can be forgotten.
/// </summary>
public interface IStateTable
{
    /// <param name="source">A table of the same kind.</param>
    void CopyFrom(IStateTable source);

    ulong AddTo(ulong hash);

    /// <summary>Names the first value that differs from another table of the same kind, with both values.</summary>
    string? FindDifference(IStateTable other);
}
