namespace VL2.Gameplay.Modules.Tutorials;

/// <summary>Leads through the lessons of the map, step by step. What a player sees of them follows from how far they have come.</summary>
public sealed class Module(Battle battle) : ModuleBase(battle)
{
    /// <summary>Lessons go on at their own pace, also where the battle is slowed down for them.</summary>
    public override ModuleGroup group => ModuleGroup.Common;
}
