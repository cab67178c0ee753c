namespace KX;

/// <summary>
/// Idle objects of one type, the last one given back first. Takes no lock:
/// the pools built on it lock the store around every call.
/// </summary>
internal sealed class ObjectPoolInternal<T>(
    Func<T> createInstance, Action<T>? actionOnGet = null, Action<T>? actionOnRelease = null, int capacity = 1)
{
    private readonly Stack<T?> stack = new(int.Max(capacity, 0));

    /// <summary>How many objects were made because none was idle.</summary>
    public int countAll { get; private set; }

    public int countInactive => stack.Count;
    public int countActive => countAll - countInactive;

    public T Get()
    {
        var element = stack.Count > 0 ? stack.Pop() ?? createInstance() : CreateCounted();
        actionOnGet?.Invoke(element);
        return element;
    }

    public void Release(T element)
    {
        actionOnRelease?.Invoke(element);
        stack.Push(element);
    }

    /// <summary>Forgets the idle objects and what was to be done with each.</summary>
    public void Reset()
    {
        stack.Clear();
        actionOnGet = null;
        actionOnRelease = null;
    }

    private T CreateCounted()
    {
        var element = createInstance();
        countAll++;
        return element;
    }
}
