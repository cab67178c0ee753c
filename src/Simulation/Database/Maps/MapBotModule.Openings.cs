/*
 * Chooses an opening for a computer player by drawing at random among the variants that IsValid
 * accepts; the result is null if none fits.
 */
using VL2.Gameplay.Modules;
using VL2.Gameplay.Modules.Mods;
using VL2.Managers;

namespace VL2.Database.Map;

public sealed partial class MapBotModule
{
    /// <summary>One of the openings that suit a computer player.</summary>
    public Complexity? GetDebutBy(AIComplexity complexity, RaceInfo.PlayerColor color, ModType modType, IRandomModule random)
    {
        var fitting = (variants ?? []).Where(variant => variant.IsValid(complexity, color, modType)).ToArray();
        return fitting.Length == 0 ? null : fitting[random.GetInt(0, fitting.Length)];
    }

    public sealed partial class Complexity
    {
        /// <summary>
        /// The colour must match exactly, but modType is a mask that needs only one bit in common
        /// with mode.
        /// </summary>
        public bool IsValid(AIComplexity wanted, RaceInfo.PlayerColor player, ModType mode)
            => (complexity == AIComplexity.Any || complexity == wanted) && color == player && (modType & mode) != 0;
    }
}
