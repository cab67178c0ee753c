namespace VL2.Gameplay.Modules;

/// <summary>Lets towers find their targets, and flies their bullets.</summary>
public sealed partial class TowersModule(Battle battle) : ModuleBase(battle)
{
    public override ModuleGroup group => ModuleGroup.Gameplay;

    /// <summary>Towers without a target look for one. Each tick has two such rounds: after the units have moved, and at its end.</summary>
    public void UpdateTowers() => throw new NotImplementedException();
}
