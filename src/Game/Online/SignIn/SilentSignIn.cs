using Stage.Windows;
using VL2.Managers;
using VL2.ServerApi;
using VL2.UI;

namespace VL2.Online;

/// <summary>
/// Signs the player in again when their server has forgotten this machine, without the player noticing. This happens when they have signed in on many
/// other machines since, or when the server's data was damaged.
/// </summary>
internal sealed class SilentSignIn(Connector connector)
{
    // All callers that wait for the new token, since several calls can fail at the same time.
    private Action<bool>? callers;

    /// <summary>The calls that wait while a new token is being requested; null if none is.</summary>
    private Queue<Action>? paused;

    /// <param name="oldToken">The token that the server has rejected.</param>
    /// <param name="callback">Called with whether the player is signed in now.</param>
    public void Run(string? oldToken, Action<bool> callback)
    {
        if (paused != null)
        {
            paused.Enqueue(() => Run(oldToken, callback));
            return;
        }
        if (connector.token != oldToken)
        {
            callback(true); // another call has done this already
            return;
        }
        var isUnderway = callers != null;
        callers += callback;
        if (!isUnderway) DeviceSignIn.Authenticate(answer => End(connector.token != oldToken, answer.error));
    }

    /// <summary>
    /// Makes calls wait while the player gets a new token in another way. The old one can become invalid before the new one is here.
    /// </summary>
    /// <returns>An action to call when the token is here, or won't come.</returns>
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
    /// Restarts the game, which offers the ways to go on. During a start this isn't needed, since that handles the error itself. A match isn't
    /// interrupted either, since the next call after it leads here again.
    /// </summary>
    private static void AskPlayer()
    {
        if (GameManager.IsGameLoaded() && !WindowSystem.IsOpen<MatchScreen>()) GameManager.FullRestart();
    }
}
