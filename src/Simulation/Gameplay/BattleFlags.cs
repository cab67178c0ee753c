namespace VL2.Gameplay;

/// <summary>Settings that disable or show certain features of a match.</summary>
[Flags]
public enum BattleFlags
{
    None = 0,
    NoHeroes = 1,
    NoMorale = 2,
    NoSkills = 4,
    NoUpgrade = 8,
    NoConvertToHouse = 16,
    NoConvertToTower = 32,
    NoConvertToSmithy = 64,
    ShowAllClouds = 128,
    NoPercentChooser = 256,
    NoSmithies = 512,
    NoMultiselectButton = 2048,
    ShowSos = 4096,
    ShowMySkills = 16384,
    IgnoreDefaultPercent = 32768,
    NoInput = 65536,
    NoArtifacts = 131072,
}
