using KX;
using KX.Engine;

namespace VL2.Managers;

/// <summary>Saves the player's preferences when the game goes to the background, since a phone can end it there without notice.</summary>
public sealed class PreferencesSavingManager : BaseManager<PreferencesSavingManager>
{
    public override void OnCreate() => Application.Paused += OnApplicationPause;

    protected override void OnDestroy() => Application.Paused -= OnApplicationPause;

    private static void OnApplicationPause(bool isPaused)
    {
        if (isPaused) PlayerPrefs.Save();
    }
}
