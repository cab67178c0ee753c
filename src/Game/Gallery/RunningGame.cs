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

/// <summary>The game that a test plays or a picture shows: there is one for the whole program.</summary>
public static class RunningGame
{
    /// <summary>Ends the game as if somebody had killed it. What it has noted on this machine stays, and the next start finds it.</summary>
    public static void Kill()
    {
        LandPainter.Order(() => { }).Wait(); // whoever still paints asks managers, and would make them anew
        Coroutines.StopAll();
        var windows = WindowSystem.root;
        foreach (var node in (Node[])[.. windows.Children, .. windows.parent?.Children ?? []])
            if (node != windows) node.DestroyNow();
        foreach (var guest in Sofa.guests.ToArray()) Sofa.Leave(guest);
        SideColors.SeeFromHome();
        (Screen.detail, Screen.neverSleeps, Sound.music, AudioManager.listener) = (1, false, default, default); // a match has set them
        Registry.instance.Destroy();
    }

    /// <summary>
    /// Leaves nothing of the game, so that the next test or picture finds it as on a new machine. The texts are there in the first language, since
    /// almost everything says something. Whoever needs the records reads them.
    /// </summary>
    public static void Forget()
    {
        Kill();
        PlayerPrefs.DeleteAll();
        WallClock.GoOn();
        GameClock.source = TimeProvider.System;
        LineManager.OpenLine = LineManager.OpenThroughNetwork;
        UsersManager.LoadContext(null);
        ChosenServer.own = null;
        ServerContent.inGame = null;
        Guidance.isWanted = true;
        new Settings { fullscreen = false, resolutionIndex = 2, vibration = true }.ApplyToDevices(); // a window in its full size
        Localization.Load(ContentFolder.Of("texts"));
    }
}
