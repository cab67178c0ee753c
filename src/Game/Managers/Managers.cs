using KX;
using KX.Engine;

namespace VL2.Managers;

/// <summary>
/// The registry: keeps all other managers in the order in which they were registered, leads them through the phases of
/// the start-up and lets them tick.
/// </summary>
public sealed partial class Managers : BaseManager<Managers>, IBaseManager
{
    /// <summary>
    /// The lock under which managers are made. Other threads ask for managers, too, such as the one that paints lands, and there is one of each all
    /// the same.
    /// </summary>
    internal static readonly Lock making = new();

    private readonly List<IManager> list = [];
    private Action<IManager, float>? onManager;
    private State state = State.Initializing;

    public static State GetState() => instance.state;

    public static bool IsRegistered<T>() where T : BaseManager<T>, new() => BaseManager<T>.isRegistered;

    public static new void UpdateTick(float deltaTime)
    {
        // By position, since a tick may bring further managers.
        var list = instance.list;
        for (var i = 0; i < list.Count; i++) list[i].UpdateTick(deltaTime);
    }

    /// <summary>Destroys all other managers, so that the start-up can begin anew.</summary>
    public static void CleanUp() => instance.Clear();

    /// <summary>Ends all routines of all managers, where one of them waits for what never comes.</summary>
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
    /// Takes the next manager to destroy. Whoever still asks for a manager that is gone makes it anew: it comes to the list and goes like all
    /// others, since one that is left beside the list would never be loaded again.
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
