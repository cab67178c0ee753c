namespace VL2.Managers;

/// <summary>The methods of Managers, the registry, that the base class of all managers calls.</summary>
public interface IBaseManager
{
    void OnCreateManager(IManager manager);

    /// <summary>
    /// Sets the callback for the first two phases of the start-up. It is called before each manager is loaded, with the total progress of both phases
    /// from 0 to 1.
    /// </summary>
    void SetCallback(Action<IManager, float>? onManager);
}
