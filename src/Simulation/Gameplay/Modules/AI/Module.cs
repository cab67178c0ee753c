namespace VL2.Gameplay.Modules.AI;

/// <summary>The computer players of a match.</summary>
public sealed class Module(Battle battle) : ModuleBase(battle);
