namespace KX;

/// <summary>An object that wants to know when its pool hands it out and takes it back.</summary>
public interface IObjectPoolItem
{
    void OnPoolGet();
    void OnPoolRelease();
}
