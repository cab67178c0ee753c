namespace VL2.ServerApi;

/// <summary>What a hero's victories can bring today.</summary>
public enum HeroAwardType
{
    None,
    Gold,
    Gems,
}
