using KX.Engine;

namespace VL2.Gameplay.Modules;

/// <summary>Players may think for long without touching anything. The screen stays on from their first match until they leave the game.</summary>
public sealed class SleepTimeoutModule(Battle battle) : ModuleBase(battle)
{
    public override void OnLoadBegin() => Screen.neverSleeps = true;
}
