namespace KX;

/// <summary>A list from the <see cref="ListPool{T}"/>. Disposing of it returns it to the pool.</summary>
public sealed class PooledList<T> : List<T>, IDisposable
{
    internal bool isRented { get; set; }

    /// <summary>Returns the list to the pool. Further calls have no effect: otherwise two callers would get the same list.</summary>
    public void Dispose()
    {
        if (!isRented) return;
        isRented = false;
        Clear();
        Idle<PooledList<T>>.Return(this);
    }
}
