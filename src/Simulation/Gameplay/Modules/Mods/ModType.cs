namespace VL2.Gameplay.Modules.Mods;

/// <summary>The rules for winning a match. A map can support several.</summary>
[Flags]
public enum ModType : byte
{
    None = 0,
    Conquest = 1,
    Domination = 2,
    KingOfTheHill = 4,
    TimeMod = 8,
    Any = 15,
}
