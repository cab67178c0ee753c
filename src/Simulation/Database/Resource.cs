namespace VL2.Database;

/// <summary>Something that is loaded while somebody holds it.</summary>
public interface IResource
{
    object? Load(object? holder);
}

/// <summary>A record too large to be kept: it is built when the first holder asks for it and goes when the last lets go.</summary>
public sealed class Resource<T>(Func<object?> build) : IResource where T : class
{
    private readonly List<object?> holders = [];
    private T? value;

    public bool isLoaded => value != null;

    public T? Load(object? holder)
    {
        value ??= build() as T;
        if (value != null && !Holds(holder)) holders.Add(holder);
        return value;
    }

    object? IResource.Load(object? holder) => Load(holder);

    public void Unload(object? holder)
    {
        holders.RemoveAll(candidate => ReferenceEquals(candidate, holder));
        if (holders.Count == 0) value = null;
    }

    private bool Holds(object? holder) => holders.Exists(candidate => ReferenceEquals(candidate, holder));
}
