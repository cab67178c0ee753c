using System.Collections;
using KX;
using KX.Content;
using KX.Engine;

namespace VL2.Managers;

/// <summary>
/// The base of all managers. There is one of each kind, <see cref="instance"/>, which the registry lists in the order in which they were
/// registered. What a manager doesn't override does nothing.
/// </summary>
public abstract partial class BaseManager<T> : EngineObject, IManager where T : BaseManager<T>, new()
{
    protected static T? _instance;

    /// <summary>The manager, which is made on first use if nobody has registered it. That is too late for the phases that have passed.</summary>
    public static T instance
    {
        get
        {
            Register(true);
            return _instance!;
        }
    }

    /// <summary>Whether the manager was registered on purpose rather than by its first use.</summary>
    public static bool isRegistered { get; private set; }

    public static bool IsRegistered() => Managers.IsRegistered<T>();

    public static void Register(bool auto)
    {
        if (Exists(_instance)) return;
        lock (Managers.making)
        {
            if (Exists(_instance)) return;
            if (auto) Log.Warning($"Auto-Registered Manager {typeof(T).FullName}. In general it may cause stuck on loading.");
            _instance = Create();
            if (!auto) isRegistered = true;
        }
    }

    private static T Create()
    {
        var manager = new T();
        if (manager is not IBaseManager) ((IBaseManager)Managers.instance).OnCreateManager(manager);
        manager.OnCreate();
        return manager;
    }

    public virtual void OnCreate() { }

    public virtual IEnumerator Initialize(Action? callback) => Done(callback);
    public virtual IEnumerator InitializeLate(Action? callback) => Done(callback);
    public virtual IEnumerator InitializeAfterAuthPreBlock(Action? callback) => Done(callback);
    public virtual IEnumerator InitializeAfterAuthBlock(Action? callback) => Done(callback);
    public virtual IEnumerator InitializeAfterAuth(Action? callback) => Done(callback);

    public virtual void UpdateTick(float deltaTime) { }

    public virtual LocalizationKey GetCaption() => default;

    public void StopRoutines() => Coroutines.StopAll(this);

    public void Destroy()
    {
        if (IsDestroyed) return;
        OnDestroy();
        StopRoutines();
        IsDestroyed = true;
        if (_instance == this) (_instance, isRegistered) = (null, false);
    }

    /// <summary>
    /// Undoes what would outlive the manager, such as listeners at static events. Others may be gone already: a manager that asks for one here makes
    /// it anew, and the next start goes wrong.
    /// </summary>
    protected virtual void OnDestroy() { }

    public override string ToString() => $"[M]{typeof(T).FullName}";

    /// <summary>Calls back at once instead of after a frame: seventy managers in five phases would add up to seconds.</summary>
    private static IEnumerator Done(Action? callback)
    {
        callback?.Invoke();
        yield break;
    }
}
