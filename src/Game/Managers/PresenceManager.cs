using KX;
using KX.Engine;
using KX.Events;

namespace VL2.Managers;

/// <summary>Tells the game when the player leaves it and comes back.</summary>
public sealed class PresenceManager : BaseManager<PresenceManager>
{
    public sealed class FocusEvent : SimpleEvent<bool>;

    public sealed class PauseEvent : SimpleEvent<bool>;

    public static readonly FocusEvent onApplicationFocus = new();
    public static readonly PauseEvent onApplicationPause = new();

    public override void OnCreate()
    {
        Application.FocusChanged += onApplicationFocus.Invoke;
        Application.Paused += OnApplicationPause;
    }

    protected override void OnDestroy()
    {
        Application.FocusChanged -= onApplicationFocus.Invoke;
        Application.Paused -= OnApplicationPause;
    }

    /// <summary>A phone may end a paused game without a word, so what has changed is saved now.</summary>
    private static void OnApplicationPause(bool isPaused)
    {
        onApplicationPause.Invoke(isPaused);
        if (isPaused) PlayerPrefs.Save();
    }
}
