using VL2.Gameplay.Modules.Mods;
using static VL2.Managers.Multiplayer.Matching;

namespace Server.People;

/// <summary>A match, as the history tells of it.</summary>
public sealed class PlayedMatch
{
    public long matchId;
    public MatchKind kind;
    public int mapId;
    public ModType winMode = ModType.Conquest;
    public Participant[] players = [];

    /// <summary>In milliseconds since 1970.</summary>
    public long begin;
    public long end;

    public int GetSeconds() => (int)((end - begin) / 1000);
}

/// <summary>One of those who have fought.</summary>
public sealed class Participant
{
    /// <summary>Below 0 for computer players.</summary>
    public long id;
    public string? name;
    public int heroId;
    public PlayerSeat seat;
    public bool won;
}

public enum MatchKind
{
    /// <summary>Free play, which brings nothing.</summary>
    Practice,
    Campaign,
    Match,

    /// <summary>Such a match also changes the rating.</summary>
    Rating,
}
