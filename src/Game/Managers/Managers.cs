using KX;
using KX.Engine;

namespace VL2.Managers;

/// <summary>The registry of all other managers. It loads and updates them in the order of their registration.</summary>
public sealed partial class Managers : BaseManager<Managers>, IBaseManager
{
    /// <summary>The lock for creating managers, because several threads use them.</summary>
    internal static readonly Lock making = new();

    private readonly List<IManager> list = [];
    private Action<IManager, float>? onManager;
    private State state = State.Initializing;

    public static State GetState() => instance.state;

    public static bool IsRegistered<T>() where T : BaseManager<T>, new() => BaseManager<T>.isRegistered;

    public static new void UpdateTick(float deltaTime)
    {
        // By index, since a tick can add more managers.
        var list = instance.list;
        for (var i = 0; i < list.Count; i++) list[i].UpdateTick(deltaTime);
    }

    /// <summary>Destroys all other managers, so that the start-up can run again.</summary>
    public static void CleanUp() => instance.Clear();

    /// <summary>Stops the coroutines of all managers. Developers can use this if the game is stuck while loading.</summary>
    public static void StopLoading()
    {
        instance.StopRoutines();
        foreach (var manager in instance.list) Coroutines.StopAll((EngineObject)manager);
    }

    public void OnCreateManager(IManager manager)
    {
        lock (making) list.Add(manager);
    }

    public void SetCallback(Action<IManager, float>? onManager) => this.onManager = onManager;

    protected override void OnDestroy() => Clear();

    private void Clear()
    {
        StopRoutines();
        while (TakeFirst() is { } manager) manager.Destroy();
    }

    /// <summary>
    /// Removes the first manager from the list and returns it; null if the list is empty. Managers are destroyed one by one, because destroying one
    /// can create another, which has to be destroyed as well.
    /// </summary>
    private IManager? TakeFirst()
    {
        lock (making)
        {
            if (list is not [var first, ..]) return null;
            list.RemoveAt(0);
            return first;
        }
    }
}
