namespace KX;

/// <summary>Lists for a moment's work, without allocating.</summary>
public abstract class ListPool<T> : CollectionPool<List<T>, T>;
