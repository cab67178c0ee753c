namespace VL2.Gameplay.Modules;

/// <summary>Times between ticks, in seconds.</summary>
public sealed class TimeModule(Battle battle) : ModuleBase(battle);
