using System.Collections;
using KX;
using KX.Content;
using KX.Engine;
using Stage.Windows;
using Stage.Windows.Components;
using VL2.Gameplay.HUD;
using VL2.Online;
using VL2.UI;
using VL2.UI.Popups;

namespace VL2.Starter;

/// <summary>
/// Remembers that the game is about to start on somebody else's server, until the player has had a page before them there for a while. If the game
/// hangs before, or nothing can be reached behind its windows, it would be so each time. Then the next start asks first, before it has heard
/// anything of that server. It also asks if the game has begun anew there again and again.
/// </summary>
internal static class StartElsewhere
{
    private const string Key = "Start.Elsewhere", TimesKey = "Start.ElsewhereTimes";

    /// <summary>
    /// How often the game may begin anew on somebody else's server. One that refuses what it has just allowed lets it do so faster than anybody can
    /// leave.
    /// </summary>
    private const int MostTimes = 5;

    /// <summary>Seconds on pages, all together, in which whoever wants to do something there could.</summary>
    private const float TimeOnPages = 5;

    /// <summary>Seconds more in which whoever wants to leave finds the way home.</summary>
    private const float TimeToLeave = 25;

    /// <summary>Whether the player has something before them where they can go on, such as the menu, a room or a battle.</summary>
    private static bool isOnPage => !Loader.isShown && WindowSystem.Current is MatchScreen or HUDScreen or { Children: [PageComponent, ..] };

    /// <summary>Whether the game still loads, and asks nothing.</summary>
    private static bool isWaiting => WindowSystem.Current is SplashScreen;

    public static IEnumerator Begin()
    {
        if (ChosenServer.address is not { } server)
        {
            End();
            yield break;
        }
        var isStuck = PlayerPrefs.GetString(Key, "") == server.Authority;
        if (isStuck || PlayerPrefs.GetInt(TimesKey, 0) >= MostTimes)
        {
            PlayerPrefs.SetString(Key, server.Authority); // closing the game is no answer
            var question = new AsyncRequestOperation<bool>(onEnd => Ask(server, isStuck ? "Start|StuckText" : "Start|AgainText", onEnd));
            yield return question.WaitActive();
            End();
            if (question.answer) ChosenServer.address = null;
        }
        if (ChosenServer.address == null) yield break;
        PlayerPrefs.SetString(Key, server.Authority);
        PlayerPrefs.SetInt(TimesKey, PlayerPrefs.GetInt(TimesKey, 0) + 1);
        PlayerPrefs.SaveAndWait(); // in a moment nothing may run any more that could do so
    }

    /// <summary>Notes how the start has gone, as soon as that is clear.</summary>
    public static IEnumerator Follow()
    {
        for (var seen = 0f; seen < TimeOnPages; seen += isOnPage ? Frame.UnscaledDeltaTime : 0) yield return null;
        BeginAnew();
        yield return new WaitRealSeconds(TimeToLeave);
        End();
    }

    /// <summary>Notes that the game hasn't hung. How often it has begun anew still counts, since the server may have wanted that.</summary>
    public static void BeginAnew() => PlayerPrefs.DeleteKey(Key);

    /// <summary>
    /// The player closes the game, and its windows are still there. Whoever has got nowhere can't do anything else, so that says nothing about the
    /// start. Whoever leaves a page has only had a short look, and whoever doesn't wait for a server has seen the way home while they did.
    /// </summary>
    public static void OnQuit()
    {
        if (isOnPage || isWaiting || !PlayerPrefs.HasKey(Key)) End();
    }

    /// <summary>Notes that the start has gone well.</summary>
    private static void End()
    {
        BeginAnew();
        PlayerPrefs.DeleteKey(TimesKey);
    }

    /// <param name="onEnd">Called with whether they want to play at their own place.</param>
    private static void Ask(Uri server, LocalizationKey text, Action<bool> onEnd) => WindowSystem.Show<ConfirmationPopupScreen>(popup =>
    {
        popup.textParameters = [ChosenServer.Describe(server)];
        popup.OnParametersPass(new()
        {
            header = "Start|Stuck", text = text, buttonOk = "Server|PlayHere", buttonCancel = "Problem|TryAgain",
        }, () => onEnd(true), () => onEnd(false));
    });
}
