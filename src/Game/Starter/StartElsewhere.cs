using System.Collections;
using KX;
using Stage.Windows;
using VL2.Online;
using VL2.UI.Popups;

namespace VL2.Starter;

/// <summary>
/// Remembers that the game is about to start on somebody else's server, until that has come to its end. If it hangs there or is killed, it would do
/// so each time: so the next start asks first, before it has heard anything of that server.
/// </summary>
internal static class StartElsewhere
{
    private const string Key = "Start.Elsewhere";

    /// <summary>Seconds. The first screen has asked for what it shows, and has been painted with it.</summary>
    private const float TimeOnFirstScreen = 5;

    public static IEnumerator Begin()
    {
        if (ChosenServer.address is not { } server) yield break;
        if (PlayerPrefs.GetString(Key, "") == server.Authority)
        {
            var question = new AsyncRequestOperation<bool>(onEnd => Ask(server, onEnd));
            yield return question.WaitActive();
            if (question.answer) ChosenServer.address = null;
        }
        if (ChosenServer.address == null) yield break;
        PlayerPrefs.SetString(Key, server.Authority);
        PlayerPrefs.SaveAndWait(); // in a moment nothing may run any more that could do so
    }

    public static IEnumerator EndSoon()
    {
        yield return new WaitRealSeconds(TimeOnFirstScreen);
        End();
    }

    /// <summary>Also when the game ends or begins anew in an orderly way.</summary>
    public static void End() => PlayerPrefs.DeleteKey(Key);

    /// <param name="onEnd">Hears whether they want to play at their own place.</param>
    private static void Ask(Uri server, Action<bool> onEnd) => WindowSystem.Show<ConfirmationPopupScreen>(popup =>
    {
        popup.textParameters = [ChosenServer.Describe(server)];
        popup.OnParametersPass(new()
        {
            header = "Start|Stuck", text = "Start|StuckText", buttonOk = "Server|PlayHere", buttonCancel = "Problem|TryAgain",
        }, () => onEnd(true), () => onEnd(false));
    });
}
