namespace VL2.Database.Map;

[Flags]
public enum AIComplexitySupport
{
    None = 0,
    Easy = 1,
    Normal = 2,
    Hard = 4,
    Expert = 8,
    All = -1,
}

/// <summary>Everyone for themselves, or in teams.</summary>
[Flags]
public enum Mode : byte
{
    FFA = 1,
    COOP = 2,
    Any = 3,
}

public enum Team : byte
{
    None,
    Team1,
    Team2,
    Team3,
    Team4,
    Team5,
    Team6,
    Team7,
    Team8,
}

public enum MapSeason
{
    Summer,
    Winter,
}

public enum MapLight
{
    Day,
    Night,
}

[Flags]
public enum MapWeather
{
    Clear = 0,
    Rain = 1,
    Snow = 2,
    Lightning = 4,
    Blizzard = 8,
}

/// <summary>The effects that an area of a map can have on units.</summary>
[Flags]
public enum ZoneType
{
    None = 0,
    BlindZone = 1,
    Slowdown = 2,
    Toad = 4,
    SkillZone1 = 8,
    SkillZone2 = 16,
    SkillZone3 = 32,
    SkillZone4 = 64,
    Obstacle = 128,
    Water = 256,
    Road = 512,
    UseCrawlAnimation = 1024,
}

/// <summary>A corner of the screen. With Auto, it depends on where the player's first building stands.</summary>
public enum UICorner : byte
{
    Auto,
    LeftTop,
    LeftBottom,
    RightTop,
    RightBottom,
}
