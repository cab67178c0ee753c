using Stage.Windows;
using VL2.Managers;
using VL2.ServerApi;
using VL2.UI;

namespace VL2.Online;

/// <summary>
/// Signs the player in again automatically when the server rejects their token. Servers keep only the last few tokens of each player.
/// </summary>
internal sealed class SilentSignIn(Connector connector)
{
    // The callbacks of all calls that wait for a new token. Several calls can fail at the same time.
    private Action<bool>? callers;

    /// <summary>The calls that wait while the player gets a new token in another way.</summary>
    private readonly List<Action> paused = [];

    /// <summary>How many new tokens the player is getting. The player can change their password again before the first answer has arrived.</summary>
    private int pauses;

    /// <param name="oldToken">The token that the server has rejected.</param>
    /// <param name="callback">Called with whether the player is signed in now.</param>
    public void Run(string? oldToken, Action<bool> callback)
    {
        if (pauses > 0)
        {
            paused.Add(() => Run(oldToken, callback));
            return;
        }
        if (connector.token != oldToken)
        {
            callback(true); // another call has already signed the player in
            return;
        }
        var isUnderway = callers != null;
        callers += callback;
        if (!isUnderway) DeviceSignIn.Authenticate(response => End(connector.token != oldToken, response.error));
    }

    /// <summary>
    /// Makes calls wait if the server rejects their token, for example while the player changes their password. The old token can become invalid
    /// before the new one has arrived.
    /// </summary>
    /// <returns>An action to call when the new token has arrived or the attempt has failed.</returns>
    public Action Pause()
    {
        pauses++;
        return () =>
        {
            if (--pauses > 0) return;
            Action[] waiting = [.. paused];
            paused.Clear();
            foreach (var run in waiting) run();
        };
    }

    private void End(bool isKnown, Error? error)
    {
        var told = callers;
        callers = null;
        told?.Invoke(isKnown);
        if (!isKnown && error?.code.IsNoResponse() != true) AskPlayer();
    }

    /// <summary>
    /// Restarts the game, which lets the player choose how to continue. Does nothing while the game is still starting, or during a match.
    /// </summary>
    private static void AskPlayer()
    {
        if (GameManager.IsGameLoaded() && !WindowSystem.IsOpen<MatchScreen>()) GameManager.FullRestart();
    }
}
