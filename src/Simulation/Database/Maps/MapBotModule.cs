using VL2.Database.AI;

namespace VL2.Database.Map;

/// <summary>What computer players know of a map beforehand: openings that somebody has played there, and a script.</summary>
public sealed class MapBotModule : MapModuleBase
{
    public OpeningBook openings = new();
    public TriggerInfo? triggerInfo;
}
