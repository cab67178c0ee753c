using VL2.Database.AI;
using VL2.Gameplay.Modules.Mods;
using VL2.Managers;

namespace VL2.Database.Map;

/// <summary>What computer players know of a map beforehand: openings that somebody has played there, and a script.</summary>
public sealed class MapBotModule : MapModuleBase
{
    public Complexity[] variants = [];
    public TriggerInfo? triggerInfo;

    /// <summary>The openings that suit a computer player.</summary>
    public Complexity[] GetDebutsBy(AIComplexity complexity, RaceInfo.PlayerColor color, ModType modType)
        => Array.FindAll(variants, variant => variant.IsValid(complexity, color, modType));

    /// <summary>One opening. "Tools match --opening" writes it.</summary>
    public sealed class Complexity
    {
        public AIComplexity complexity;
        public RaceInfo.PlayerColor color;
        public ModType modType = ModType.Any;
        public DebutAction[] actions = [];

        public bool IsValid(AIComplexity wanted, RaceInfo.PlayerColor player, ModType mode)
            => (complexity == AIComplexity.Any || complexity == wanted) && color == player && (modType & mode) != 0;
    }
}
