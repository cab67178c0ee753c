namespace KX;

/// <summary>A list that belongs to whoever took it from a <see cref="ListPool{T}"/>, until the end of their block.</summary>
public sealed class PooledList<T> : List<T>, IDisposable
{
    internal bool isLent { get; set; }

    /// <summary>Gives it back, once only: a list that came back twice would be lent to two.</summary>
    public void Dispose()
    {
        if (!isLent) return;
        isLent = false;
        Clear();
        Idle<PooledList<T>>.GiveBack(this);
    }
}
