namespace VL2.ServerApi;

/// <summary>The currency of the bonus for a hero's first victories of the day.</summary>
public enum HeroAwardType
{
    None,
    Gold,
    Gems,
}
