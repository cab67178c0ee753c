using VL2.Gameplay.Modules.Mods;
using VL2.Managers;

namespace VL2.Database.AI;

/// <summary>How matches on a map have begun that somebody has won. "Tools openings" writes it.</summary>
public sealed class OpeningBook : DataAsset
{
    public Opening[] variants = [];

    /// <summary>The openings that suit a computer player.</summary>
    public Opening[] GetDebutsBy(AIComplexity complexity, RaceInfo.PlayerColor color, ModType modType)
        => Array.FindAll(variants, variant => variant.IsValid(complexity, color, modType));

    public sealed class Opening
    {
        public AIComplexity complexity;
        public RaceInfo.PlayerColor color;
        public ModType modType = ModType.Any;
        public DebutAction[] actions = [];

        public bool IsValid(AIComplexity wanted, RaceInfo.PlayerColor player, ModType mode)
            => (complexity == AIComplexity.Any || complexity == wanted) && color == player && (modType & mode) != 0;
    }
}
