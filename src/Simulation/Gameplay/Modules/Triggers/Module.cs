namespace VL2.Gameplay.Modules.Triggers;

/// <summary>Plays the script of the map: when something happens, something else follows.</summary>
public sealed class Module(Battle battle) : ModuleBase(battle)
{
    public override ModuleGroup group => ModuleGroup.Gameplay;
}
