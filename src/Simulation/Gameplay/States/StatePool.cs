using System.Runtime.CompilerServices;

namespace VL2.Gameplay.States;

/// <summary>The first and last slot of a list within a <see cref="StatePool{T}"/>; both are 0 if the list is empty.</summary>
public struct StateList
{
    public int first;
    public int last;
}

/// <summary>
/// A pool of records, such as units, in linked lists. Each record belongs to exactly one list and keeps its slot until it is removed. Slot 0 never
/// contains a record, so the number 0 stands for no record.
/// </summary>
public sealed class StatePool<T> : StateTable<StatePool<T>.Node> where T : unmanaged
{
    public struct Node
    {
        public int previous;

        /// <summary>The slot of the next node in the list, or 0. All free nodes form a separate list, which begins at slot 0.</summary>
        public int next;
        public T value;
    }

    /// <summary>
    /// The maximum number of records in a pool, far more than a normal match needs. Without this limit, a custom map could use up all memory.
    /// </summary>
    private const int Most = 30_000;

    public StatePool() => SetRowsCount(1);

    public ref T this[int slot] => ref Row(slot).value;

    /// <summary>One more than the highest slot. The values of free slots are zero.</summary>
    public int slotsEnd => rowsCount;

    public int Next(int slot) => Row(slot).next;

    public int Previous(int slot) => Row(slot).previous;

    /// <summary>Adds a record at the end of the list, with all its values zero.</summary>
    /// <exception cref="InvalidDataException">The pool is full.</exception>
    public int Add(ref StateList list)
    {
        var slot = Row(0).next;
        if (slot != 0) Row(0).next = Row(slot).next;
        else
        {
            slot = rowsCount;
            if (slot > Most) throw new InvalidDataException($"No battle has more than {Most} {typeof(T).DeclaringType?.Name}s");
            SetRowsCount(slot + 1);
        }
        Row(slot) = default;
        Append(ref list, slot);
        return slot;
    }

    public void Remove(ref StateList list, int slot)
    {
        Detach(ref list, slot);
        Row(slot) = default;
        Row(slot).next = Row(0).next;
        Row(0).next = slot;
    }

    /// <summary>Moves a record to the end of another list.</summary>
    public void Move(ref StateList from, ref StateList to, int slot)
    {
        Detach(ref from, slot);
        Append(ref to, slot);
    }

    /// <summary>Enumerates the slots of a list. Meanwhile, only the current slot may be removed. New slots may be left out.</summary>
    public Slots In(in StateList list) => new(this, list.first);

    private void Append(ref StateList list, int slot)
    {
        Row(slot).previous = list.last;
        Row(slot).next = 0;
        if (list.last == 0) list.first = slot;
        else Row(list.last).next = slot;
        list.last = slot;
    }

    private void Detach(ref StateList list, int slot)
    {
        var (previous, next) = (Row(slot).previous, Row(slot).next);
        if (previous == 0) list.first = next;
        else Row(previous).next = next;
        if (next == 0) list.last = previous;
        else Row(next).previous = previous;
    }

    public struct Slots(StatePool<T> pool, int first)
    {
        private int next = first;

        public int Current { get; private set; }

        public readonly Slots GetEnumerator() => this;

        [MethodImpl(MethodImplOptions.AggressiveInlining)]
        public bool MoveNext()
        {
            Current = next;
            if (next != 0) next = pool.Next(next);
            return Current != 0;
        }
    }
}
