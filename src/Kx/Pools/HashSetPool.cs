namespace KX;

/// <summary>Sets for a moment's work, without allocating.</summary>
public abstract class HashSetPool<T> : CollectionPool<HashSet<T>, T>;
