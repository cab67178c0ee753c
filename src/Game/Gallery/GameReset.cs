using KX;
using KX.Content;
using KX.Engine;
using Stage.Scene;
using Stage.Sounds;
using Stage.Texts;
using Stage.Windows;
using VL2.Gameplay;
using VL2.Managers;
using VL2.Online;
using VL2.Profiles;
using VL2.Views;
using VL2.Views.Ground;
using Registry = VL2.Managers.Managers;

namespace VL2.Gallery;

/// <summary>Ends and resets the game, so that several tests or automatic pictures can run in the same process.</summary>
public static class GameReset
{
    /// <summary>Ends the game as if its process had been killed. Saved data is kept, and found by the next start.</summary>
    public static void Kill()
    {
        LandPainter.Order(() => { }).Wait(); // waits for the land painter, which could otherwise create managers again
        Coroutines.StopAll();
        var windows = WindowSystem.root;
        foreach (var node in (Node[])[.. windows.Children, .. windows.parent?.Children ?? []])
            if (node != windows) node.DestroyNow();
        foreach (var guest in LocalPlayers.guests.ToArray()) LocalPlayers.Leave(guest);
        SideColors.ResetPerspective();
        (Screen.detail, Screen.neverSleeps, Sound.music, AudioManager.listener) = (1, false, default, default); // reverts the settings of a match
        Registry.instance.Destroy();
    }

    /// <summary>
    /// Resets the game completely, so that the next test or picture starts as on a new machine. Afterwards all texts are loaded and English is
    /// selected, but the records aren't loaded.
    /// </summary>
    public static void Forget()
    {
        Kill();
        PlayerPrefs.DeleteAll();
        WallClock.Resume();
        ConnectionClock.source = TimeProvider.System;
        MatchConnectionManager.OpenConnection = MatchConnectionManager.OpenThroughNetwork;
        UsersManager.LoadContext(null);
        ChosenServer.own = null;
        ServerContent.current = null;
        Onboarding.isWanted = true;
        new Settings { fullscreen = false, resolutionIndex = 2, vibration = true }.ApplyToDevices(); // a window as large as the display allows
        Localization.Load(ContentFolder.Of("texts"));
    }
}
