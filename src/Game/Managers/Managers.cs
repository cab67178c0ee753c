using KX;
using KX.Engine;

namespace VL2.Managers;

/// <summary>
/// The registry: keeps all other managers in the order of their registration, runs the phases of the start-up, and calls their ticks.
/// </summary>
public sealed partial class Managers : BaseManager<Managers>, IBaseManager
{
    /// <summary>
    /// The lock for creating managers. Several threads use managers, such as the one that draws maps, and each manager must exist only once.
    /// </summary>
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

    /// <summary>Stops the coroutines of all managers, in case one of them waits for something that never happens.</summary>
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
    /// Takes the next manager to destroy from the list; null if the list is empty. If other code still uses a destroyed manager, a new one is created
    /// and added to the list. The new one has to be destroyed as well, or the next start would use it without loading it.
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
