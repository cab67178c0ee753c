using Stage.Windows;
using VL2.Managers;
using VL2.ServerApi;
using VL2.UI;

namespace VL2.Online;

/// <summary>
/// A server can forget a machine: when the player has signed in on many others since, or when its own store was damaged. Then they are
/// signed in again, and needn't notice.
/// </summary>
internal sealed class SilentSignIn(Connector connector)
{
    // Several calls can find out at the same time.
    private Action<bool>? callers;

    /// <summary>What waits while a new token is on its way. Null if there is none.</summary>
    private Queue<Action>? paused;

    /// <param name="oldToken">By which the server didn't know the player.</param>
    /// <param name="callback">Hears whether it knows them now.</param>
    public void Run(string? oldToken, Action<bool> callback)
    {
        if (paused != null)
        {
            paused.Enqueue(() => Run(oldToken, callback));
            return;
        }
        if (connector.token != oldToken)
        {
            callback(true); // another call has seen to that
            return;
        }
        var isUnderway = callers != null;
        callers += callback;
        if (!isUnderway) DeviceSignIn.Authenticate(answer => End(connector.token != oldToken, answer.error));
    }

    /// <summary>The player gets a new token in another way, and the old one can end before the new one is here.</summary>
    /// <returns>To be called when it is, or won't come.</returns>
    public Action Pause()
    {
        paused = new();
        return () =>
        {
            var waiting = paused;
            paused = null;
            foreach (var run in waiting) run();
        };
    }

    private void End(bool isKnown, Error? error)
    {
        var told = callers;
        callers = null;
        told?.Invoke(isKnown);
        if (!isKnown && error?.code.IsSilence() != true) AskPlayer();
    }

    /// <summary>
    /// A new start offers the ways out. If this happens in one, that knows already; and nobody loses a match over it, since the next call
    /// leads here again.
    /// </summary>
    private static void AskPlayer()
    {
        if (GameManager.IsGameLoaded() && !WindowSystem.IsOpen<MatchScreen>()) GameManager.FullRestart();
    }
}
