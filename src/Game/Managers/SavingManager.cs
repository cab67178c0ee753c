using KX;
using KX.Engine;

namespace VL2.Managers;

/// <summary>A phone may end a paused game without a word, so what has changed is saved when the player leaves it.</summary>
public sealed class SavingManager : BaseManager<SavingManager>
{
    public override void OnCreate() => Application.Paused += OnApplicationPause;

    protected override void OnDestroy() => Application.Paused -= OnApplicationPause;

    private static void OnApplicationPause(bool isPaused)
    {
        if (isPaused) PlayerPrefs.Save();
    }
}
