using KX;
using KX.Engine;
using VL2.Gameplay.Story;
using VL2.Managers;
using VL2.Online;

namespace VL2.Accounts;

/// <summary>Resets the game to its initial state.</summary>
internal static class GameReset
{
    /// <summary>
    /// Restarts the game without the player. On the local server, this deletes the player's local data. On another server, their data stays there,
    /// and the game returns to the local server and its player.
    /// </summary>
    public static void Begin()
    {
        if (ChosenServer.address == null) GameManager.FullRestart(Forget);
        else
        {
            ChosenServer.address = null;
            GameManager.FullRestart();
        }
    }

    /// <summary>Deletes the history of matches, so that the next player doesn't see them.</summary>
    public static void ForgetBattles()
    {
        try
        {
            if (Directory.Exists(PlayedMatch.folder)) Directory.Delete(PlayedMatch.folder, recursive: true);
        }
        catch (Exception error) when (error is IOException or UnauthorizedAccessException)
        {
            Log.Warning($"Past battles can't be deleted: {error.Message}");
        }
    }

    /// <summary>Deletes the player's preferences and history of matches. What is needed to return to other servers is kept.</summary>
    private static void Forget()
    {
        PlayerPrefs.DeleteAll(key => DeviceSecret.IsKey(key) || ChosenServer.IsWay(key));
        PlayerPrefs.Save();
        ForgetBattles();
    }
}
