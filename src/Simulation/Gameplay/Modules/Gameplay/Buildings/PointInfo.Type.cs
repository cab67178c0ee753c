namespace VL2.Gameplay.Modules.Gameplay;

public sealed partial class PointInfo
{
    /// <summary>The kinds of buildings. Flags, so that a rule can name several.</summary>
    [Flags]
    public enum Type
    {
        All = -1,
        None = 0,
        House = 1,
        Tower = 2,
        Smithy = 4,
        Special1 = 8,
        Domination = 16,
        KingOfTheHill = 32,
        Cave = 64,
        Graveyard = 128,
        Special2 = 256,
        Special3 = 512,
        Special4 = 1024,
        Special5 = 2048,
        Special6 = 4096,
        Special7 = 8192,
        Special8 = 16384,
        Special9 = 32768,
        Special10 = 65536,
    }
}
