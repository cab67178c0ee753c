namespace VL2.Managers;

/// <summary>What the registry offers to the managers' common base.</summary>
public interface IBaseManager
{
    void OnCreateManager(IManager manager);

    /// <summary>Sets the callback that runs before each manager in the first two phases, with the progress of both together from 0 to 1.</summary>
    void SetCallback(Action<IManager, float>? onManager);
}
