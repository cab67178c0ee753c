namespace VL2.Managers;

/// <summary>What the registry offers to the managers' common base.</summary>
public interface IBaseManager
{
    void OnCreateManager(IManager manager);

    /// <summary>Called before each manager of the first two phases, with the progress of both from 0 to 1.</summary>
    void SetCallback(Action<IManager, float>? onManager);
}
