namespace VL2.Gameplay.Modules;

/// <summary>Turns points of morale into levels, stars and bonuses.</summary>
public sealed class MoraleModule(Battle battle) : ModuleBase(battle);
