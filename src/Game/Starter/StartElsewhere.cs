using System.Collections;
using KX;
using KX.Content;
using KX.Engine;
using Stage.Windows;
using VL2.Gameplay.HUD;
using VL2.Matches;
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

    /// <summary>Whether the player has something before them where they can go on: the menu, a room, a battle or its replay.</summary>
    private static bool isOnPage => !Loader.isShown && WindowSystem.Current is HomeScreen or CustomRoomScreen or MatchScreen or HUDScreen;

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

    /// <summary>The player closes the game. Whoever has got nowhere can't do anything else, so that says nothing about the start.</summary>
    public static void OnQuit()
    {
        if (!PlayerPrefs.HasKey(Key)) End();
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
