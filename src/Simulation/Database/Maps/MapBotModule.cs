using VL2.Database.AI;
using VL2.Gameplay.Modules.Mods;
using VL2.Managers;

namespace VL2.Database.Map;

/// <summary>What computer players know of a map beforehand: recorded openings, and a script of triggers.</summary>
public sealed partial class MapBotModule : MapModuleBase
{
    public Complexity[]? variants;
    public TriggerInfo? triggerInfo;

    /// <summary>One recorded opening.</summary>
    public sealed partial class Complexity
    {
        public AIComplexity complexity;
        public RaceInfo.PlayerColor color;
        public ModType modType;
        public long lastTick;
        public int actionsCount;
        public int[]? pointsIds;

        /// <summary>The recording itself, as text.</summary>
        public string? debut;
    }
}
