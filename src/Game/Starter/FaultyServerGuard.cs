using System.Collections;
using KX;
using KX.Content;
using KX.Engine;
using Stage.Windows;
using Stage.Windows.Components;
using VL2.Films;
using VL2.Gameplay.HUD;
using VL2.Online;
using VL2.UI;
using VL2.UI.Popups;

namespace VL2.Starter;

/// <summary>
/// Protects the player from getting stuck on another player's server. Before the game connects to such a server, it stores a flag, which it deletes
/// after a successful start. If the flag is still set at the next start, or the game has restarted too often, the player is asked whether to connect
/// again.
/// </summary>
internal static class FaultyServerGuard
{
    private const string Key = "Start.Elsewhere", TimesKey = "Start.ElsewhereTimes", CountedKey = "Start.ElsewhereCounted";

    /// <summary>
    /// The number of restarts in a row on another player's server after which the player is asked whether to connect again. A faulty server could
    /// cause restarts faster than the player can leave it.
    /// </summary>
    private const int MaxRestarts = 5;

    /// <summary>The total seconds on usable pages after which the flag is deleted.</summary>
    private const float TimeOnPages = 5;

    /// <summary>Further seconds, in which the player has time to leave the server, until the number of restarts is reset.</summary>
    private const float TimeToLeave = 25;

    /// <summary>Whether the player sees a page that they can use, such as the menu, a room or a battle.</summary>
    private static bool isOnPage => !Loader.isShown && WindowSystem.Current is MatchScreen or HUDScreen or { Children: [PageComponent, ..] };

    /// <summary>Whether the topmost window is the splash screen, or the film with which the game opens.</summary>
    private static bool isWaiting => WindowSystem.Current is SplashScreen or FullscreenVideoScreen;

    public static IEnumerator Begin()
    {
        if (ChosenServer.address is not { } server)
        {
            End();
            yield break;
        }
        if (PlayerPrefs.GetString(CountedKey, "") != server.Authority) PlayerPrefs.DeleteKey(TimesKey); // players may change servers often
        PlayerPrefs.SetString(CountedKey, server.Authority);
        var isStuck = PlayerPrefs.GetString(Key, "") == server.Authority;
        if (isStuck || PlayerPrefs.GetInt(TimesKey, 0) >= MaxRestarts)
        {
            PlayerPrefs.SetString(Key, server.Authority); // so that the question comes again if the game is closed without an answer
            var question = new AsyncRequestOperation<bool>(onEnd => Ask(server, isStuck ? "Start|StuckText" : "Start|AgainText", onEnd));
            yield return question.WaitActive();
            End();
            if (question.answer) ChosenServer.address = null;
        }
        if (ChosenServer.address == null) yield break;
        PlayerPrefs.SetString(Key, server.Authority);
        PlayerPrefs.SetInt(TimesKey, PlayerPrefs.GetInt(TimesKey, 0) + 1);
        PlayerPrefs.SaveAndWait(); // if the game hangs, nothing can be saved later
    }

    /// <summary>Deletes the flag and the number of restarts once the start has been successful.</summary>
    public static IEnumerator Follow()
    {
        for (var seen = 0f; seen < TimeOnPages; seen += isOnPage ? Frame.UnscaledDeltaTime : 0) yield return null;
        ClearFlag();
        yield return new WaitRealSeconds(TimeToLeave);
        End();
    }

    /// <summary>Deletes the flag, because the game hasn't hung. The number of restarts is kept, because the server may be causing them.</summary>
    public static void ClearFlag() => PlayerPrefs.DeleteKey(Key);

    /// <summary>
    /// Called when the game closes. Keeps the flag if the player sees neither a usable page nor the splash screen, because they may be stuck.
    /// </summary>
    public static void OnQuit()
    {
        if (isOnPage || isWaiting || !PlayerPrefs.HasKey(Key)) End();
    }

    /// <summary>Deletes the flag and the number of restarts.</summary>
    private static void End()
    {
        ClearFlag();
        PlayerPrefs.DeleteKey(TimesKey);
    }

    /// <param name="onEnd">Called with whether the player wants to return to their own server.</param>
    private static void Ask(Uri server, LocalizationKey text, Action<bool> onEnd) => WindowSystem.Show<ConfirmationPopupScreen>(popup =>
    {
        popup.textParameters = [ChosenServer.Describe(server)];
        popup.OnParametersPass(new()
        {
            header = "Start|Stuck", text = text, buttonOk = "Server|PlayHere", buttonCancel = "Problem|TryAgain",
        }, () => onEnd(true), () => onEnd(false));
    });
}
