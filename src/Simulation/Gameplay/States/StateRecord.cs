namespace VL2.Gameplay.States;

/// <summary>A single record, such as that of a module.</summary>
public sealed class StateRecord<T> : StateTable<T> where T : unmanaged
{
    public StateRecord() : base(mostRows: 1) => SetRowsCount(1);

    public ref T value => ref Row(0);
}
