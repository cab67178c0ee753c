namespace VL2.Gameplay.States;

/// <summary>One record for each object that lives as long as the match, found by its index.</summary>
public sealed class StateArray<T> : StateTable<T> where T : unmanaged
{
    public int count => rowsCount;

    public ref T this[int index] => ref Row(index);

    public void Allocate(int count)
    {
        SetRowsCount(count);
        for (var i = 0; i < count; i++) Row(i) = default;
    }
}
