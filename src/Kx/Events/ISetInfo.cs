namespace KX;

/// <summary>Something that is updated with data from a server.</summary>
public interface ISetInfo<in T>
{
    /// <returns>Whether anything has changed.</returns>
    bool SetInfo(T info);
}
