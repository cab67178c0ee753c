using KX;
using KX.Engine;
using VL2.Gameplay.Story;
using VL2.Managers;
using VL2.Online;

namespace VL2.Accounts;

/// <summary>Lets the game begin as it did when it was started for the first time.</summary>
internal static class GameReset
{
    /// <summary>
    /// Starts the game anew. Whoever was on the server of others goes home, where somebody else lives, whose things stay as they are.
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

    /// <summary>Deletes past battles, so that whoever plays here next finds none of somebody else among their own.</summary>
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

    /// <summary>Forgets all that this machine remembers, but for the way to those who live on other servers.</summary>
    private static void Forget()
    {
        PlayerPrefs.DeleteAll(key => DeviceSecret.IsKey(key) || ChosenServer.IsWay(key));
        PlayerPrefs.Save();
        ForgetBattles();
    }
}
