using KX;
using KX.Engine;

namespace VL2.Managers;

/// <summary>Saves what has changed when the player leaves the game, since a phone may end a paused one without a word.</summary>
public sealed class SavingManager : BaseManager<SavingManager>
{
    public override void OnCreate() => Application.Paused += OnApplicationPause;

    protected override void OnDestroy() => Application.Paused -= OnApplicationPause;

    private static void OnApplicationPause(bool isPaused)
    {
        if (isPaused) PlayerPrefs.Save();
    }
}
