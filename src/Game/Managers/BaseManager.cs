using System.Collections;
using KX;
using KX.Content;
using KX.Engine;

namespace VL2.Managers;

/// <summary>The base of all managers. Each manager is a singleton, which <see cref="instance"/> returns.</summary>
public abstract partial class BaseManager<T> : EngineObject, IManager where T : BaseManager<T>, new()
{
    protected static T? _instance;

    /// <summary>
    /// The manager. It is created on first use if it hasn't been registered, but then it has missed the phases that are already over.
    /// </summary>
    public static T instance
    {
        get
        {
            Register(true);
            return _instance!;
        }
    }

    /// <summary>Whether the manager was registered explicitly, and not by its first use.</summary>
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
    /// Cleans up everything that would outlive the manager, such as handlers of static events. Must not use other managers: if one of them is already
    /// destroyed, it would be created again.
    /// </summary>
    protected virtual void OnDestroy() { }

    public override string ToString() => $"[M]{typeof(T).FullName}";

    /// <summary>
    /// Calls back immediately instead of in the next frame: with seventy managers in five phases, the waits would add up to seconds.
    /// </summary>
    private static IEnumerator Done(Action? callback)
    {
        callback?.Invoke();
        yield break;
    }
}
