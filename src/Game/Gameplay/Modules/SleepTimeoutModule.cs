using KX.Engine;

namespace VL2.Gameplay.Modules;

/// <summary>
/// Players may think for long without touching anything. The screen stays on while the match runs, but neither in a pause nor for its results.
/// </summary>
public sealed class SleepTimeoutModule(Battle battle) : ModuleBase(battle)
{
    public override void Update(float deltaTime) => Screen.neverSleeps = true;
}
