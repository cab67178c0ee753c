using System.Collections;
using KX;
using Stage.Windows;
using VL2.Online;
using VL2.UI.Popups;

namespace VL2.Starter;

/// <summary>
/// Remembers that the game is about to start on somebody else's server, until that has come to its end. If the game hangs there or is killed, it
/// would do so each time, so the next start asks first, before it has heard anything of that server. It also asks if the game has begun anew there
/// again and again.
/// </summary>
internal static class StartElsewhere
{
    private const string Key = "Start.Elsewhere", TimesKey = "Start.ElsewhereTimes";

    /// <summary>
    /// How often the game may begin anew on somebody else's server. One that refuses what it has just allowed lets it do so faster than anybody can
    /// leave.
    /// </summary>
    private const int MostTimes = 5;

    /// <summary>Seconds in which the first screen has asked for what it shows, and has been painted with it.</summary>
    private const float TimeOnFirstScreen = 5;

    /// <summary>Seconds more in which whoever wants to leave finds the way home.</summary>
    private const float TimeToLeave = 25;

    public static IEnumerator Begin()
    {
        if (ChosenServer.address is not { } server)
        {
            End();
            yield break;
        }
        if (PlayerPrefs.GetString(Key, "") == server.Authority || PlayerPrefs.GetInt(TimesKey, 0) >= MostTimes)
        {
            var question = new AsyncRequestOperation<bool>(onEnd => Ask(server, onEnd));
            yield return question.WaitActive();
            End();
            if (question.answer) ChosenServer.address = null;
        }
        if (ChosenServer.address == null) yield break;
        PlayerPrefs.SetString(Key, server.Authority);
        PlayerPrefs.SetInt(TimesKey, PlayerPrefs.GetInt(TimesKey, 0) + 1);
        PlayerPrefs.SaveAndWait(); // in a moment nothing may run any more that could do so
    }

    public static IEnumerator EndSoon()
    {
        yield return new WaitRealSeconds(TimeOnFirstScreen);
        BeginAnew();
        yield return new WaitRealSeconds(TimeToLeave);
        End();
    }

    /// <summary>Notes that the game hasn't hung. How often it has begun anew still counts, since the server may have wanted that.</summary>
    public static void BeginAnew() => PlayerPrefs.DeleteKey(Key);

    /// <summary>Notes that the start has come to its end, or that the game ends in an orderly way.</summary>
    public static void End()
    {
        BeginAnew();
        PlayerPrefs.DeleteKey(TimesKey);
    }

    /// <param name="onEnd">Called with whether they want to play at their own place.</param>
    private static void Ask(Uri server, Action<bool> onEnd) => WindowSystem.Show<ConfirmationPopupScreen>(popup =>
    {
        popup.textParameters = [ChosenServer.Describe(server)];
        popup.OnParametersPass(new()
        {
            header = "Start|Stuck", text = "Start|StuckText", buttonOk = "Server|PlayHere", buttonCancel = "Problem|TryAgain",
        }, () => onEnd(true), () => onEnd(false));
    });
}
