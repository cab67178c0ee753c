namespace KX;

/// <summary>Something that follows what a server says of it.</summary>
public interface ISetInfo<in T>
{
    /// <returns>Whether that was news.</returns>
    bool SetInfo(T info);
}
