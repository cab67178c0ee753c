using KX;
using KX.Engine;

namespace VL2.Managers;

/// <summary>Saves all changes when the player leaves the game, since a phone can end a paused game without notice.</summary>
public sealed class SavingManager : BaseManager<SavingManager>
{
    public override void OnCreate() => Application.Paused += OnApplicationPause;

    protected override void OnDestroy() => Application.Paused -= OnApplicationPause;

    private static void OnApplicationPause(bool isPaused)
    {
        if (isPaused) PlayerPrefs.Save();
    }
}
