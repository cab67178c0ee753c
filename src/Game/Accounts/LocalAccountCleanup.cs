using KX;
using KX.Engine;
using VL2.Gameplay.Summary;
using VL2.Managers;
using VL2.Online;
using VL2.Profiles;

namespace VL2.Accounts;

/// <summary>Cleans up after a player who has given up or replaced their account.</summary>
internal static class LocalAccountCleanup
{
    /// <summary>
    /// Restarts the game after the player has given up their account. If they were on the local server, their preferences and recorded matches are
    /// deleted. Otherwise, the game returns to the local server.
    /// </summary>
    public static void Begin()
    {
        if (ChosenServer.address == null) GameManager.FullRestart(Forget);
        else
        {
            ChosenServer.ForgetPlayer();
            DefaultName.Forget();
            ChosenServer.address = null;
            GameManager.FullRestart();
        }
    }

    /// <summary>Deletes the recorded matches on this machine, so that the next player doesn't see them.</summary>
    public static void DeleteReplays()
    {
        try
        {
            if (Directory.Exists(PlayedMatch.folder)) Directory.Delete(PlayedMatch.folder, recursive: true);
        }
        catch (Exception error) when (error is IOException or UnauthorizedAccessException)
        {
            Log.Warning($"The recorded matches on this machine can't be deleted: {error.Message}");
        }
    }

    /// <summary>
    /// Deletes the player's preferences and history of matches. Accounts on other servers are kept, but those with a password need it again.
    /// </summary>
    private static void Forget()
    {
        PlayerPrefs.DeleteAll(key => DeviceSecret.IsKey(key) || ChosenServer.IsServerKey(key));
        PlayerPrefs.Save();
        DeleteReplays();
    }
}
