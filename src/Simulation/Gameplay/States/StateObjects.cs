using System.Runtime.CompilerServices;

namespace VL2.Gameplay.States;

/// <summary>
/// The objects that represent the records of a pool, one for each slot. Slots are reused, so to refer to a certain unit or group for longer than a
/// tick, store its id instead of the object.
/// </summary>
public sealed class StateObjects<TShell, T>(StatePool<T> pool, Func<int, TShell> create) where TShell : class where T : unmanaged
{
    private TShell?[] objects = [];

    public TShell this[int slot]
    {
        [MethodImpl(MethodImplOptions.AggressiveInlining)]
        get => slot < objects.Length && objects[slot] is { } shell ? shell : Create(slot);
    }

    public List In(in StateList list) => new(this, pool.In(list));

    private TShell Create(int slot)
    {
        if (slot >= objects.Length) Array.Resize(ref objects, int.Max(slot + 1, objects.Length * 2));
        return objects[slot] = create(slot);
    }

    /// <summary>Enumerates the objects of a list, with the restrictions of <see cref="StatePool{T}.In"/>.</summary>
    public struct List(StateObjects<TShell, T> stateObjects, StatePool<T>.Slots slots)
    {
        private StatePool<T>.Slots slots = slots;

        public readonly TShell Current => stateObjects[slots.Current];

        public readonly List GetEnumerator() => this;

        public bool MoveNext() => slots.MoveNext();
    }
}
