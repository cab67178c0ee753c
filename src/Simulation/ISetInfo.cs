namespace VL2;

/// <summary>A record that can refresh itself from the server's data.</summary>
public interface ISetInfo<in T>
{
    /// <summary>Tells whether anything changed.</summary>
    bool SetInfo(T data);
}
