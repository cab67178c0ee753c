using VL2.Gameplay.Modules.Mods;

namespace Server.People;

/// <summary>A line in the history of matches.</summary>
public sealed class PlayedMatch
{
    public long matchId;
    public MatchKind kind;
    public int mapId;
    public ModType winMode;
    public long begin;
    public long end;
    public Participant[] players = [];
}
