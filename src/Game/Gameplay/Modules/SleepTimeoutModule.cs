using KX.Engine;

namespace VL2.Gameplay.Modules;

/// <summary>
/// Keeps the screen on while the match runs, since players may think for a long time without any input. During a pause and on the results screen it
/// may turn off.
/// </summary>
public sealed class SleepTimeoutModule(Battle battle) : ModuleBase(battle)
{
    public override void Update(float deltaTime) => Screen.neverSleeps = true;
}
