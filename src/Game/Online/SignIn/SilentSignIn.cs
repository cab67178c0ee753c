using Stage.Windows;
using VL2.Managers;
using VL2.ServerApi;
using VL2.UI;

namespace VL2.Online;

/// <summary>
/// Signs the player in again when their server has forgotten this machine, so that they needn't notice. That happens when they have signed in on
/// many others since, or when the server's store was damaged.
/// </summary>
internal sealed class SilentSignIn(Connector connector)
{
    // All who wait for the new token: several calls can find out at the same time.
    private Action<bool>? callers;

    /// <summary>The calls that wait while a new token is on its way; null if there is none.</summary>
    private Queue<Action>? paused;

    /// <param name="oldToken">The token by which the server didn't know the player.</param>
    /// <param name="callback">Called with whether the server knows them now.</param>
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

    /// <summary>Lets calls wait while the player gets a new token in another way. The old one can end before the new one is here.</summary>
    /// <returns>An action to be called when the token is here, or won't come.</returns>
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
    /// Begins the game anew, which offers the ways out. If this happens during a start, that knows already; and nobody loses a match over it, since
    /// the next call leads here again.
    /// </summary>
    private static void AskPlayer()
    {
        if (GameManager.IsGameLoaded() && !WindowSystem.IsOpen<MatchScreen>()) GameManager.FullRestart();
    }
}
