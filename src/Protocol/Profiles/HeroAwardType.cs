namespace VL2.ServerApi;

/// <summary>The currency that a hero's victories bring today.</summary>
public enum HeroAwardType
{
    None,
    Gold,
    Gems,
}
