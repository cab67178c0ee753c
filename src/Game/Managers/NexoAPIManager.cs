/*
 * Passes the application's focus and pause changes on to two static events, from OnCreate until
 * OnDestroy.
 */
using KX.Engine;
using KX.Events;

namespace VL2.Managers;

public sealed class NexoOnApplicationFocus : SimpleEvent<bool>;

public sealed class NexoOnApplicationPause : SimpleEvent<bool>;

/// <summary>Tells the game when the player leaves it and comes back.</summary>
public sealed class NexoAPIManager : BaseManager<NexoAPIManager>
{
    public static readonly NexoOnApplicationFocus onApplicationFocus = new();
    public static readonly NexoOnApplicationPause onApplicationPause = new();

    public override void OnCreate()
    {
        Application.FocusChanged += onApplicationFocus.Invoke;
        Application.Paused += OnApplicationPause;
    }

    protected override void OnDestroy()
    {
        // This removes the handler added in OnCreate, because delegates with the same target and
        // method are equal; the event object must therefore stay the same.
        Application.FocusChanged -= onApplicationFocus.Invoke;
        Application.Paused -= OnApplicationPause;
    }

    private static void OnApplicationPause(bool isPaused) => onApplicationPause.Invoke(isPaused);
}
