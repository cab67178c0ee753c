using KX;
using Stage.Texts;
using Stage.Windows;
using VL2.Gameplay;

namespace VL2.Database;

/// <summary>
/// Energy as players read it: a full hero has ten units, or more if they have learned to, and what costs half a unit is written with a half.
/// </summary>
internal static class Mana
{
    /// <summary>The colour of all that has to do with energy, and of nothing else.</summary>
    public static readonly Color color = Color.Parse("#45b4f5");

    /// <summary>The colour of an empty part of the glass in which energy gathers.</summary>
    public static readonly Color glass = Color.Lerp(color, Theme.outline, 0.75f);

    /// <summary>The units that a hero's usual energy is shown as.</summary>
    private const int UsualUnits = 10;

    private const int EnergyPerUnit = 50;

    /// <summary>What calculating with fractions can leave over, and doesn't count.</summary>
    private const float Rounding = 0.001f;

    public static string Write(Player player, float energy) => Write(GetUIMana(energy, player.heroInfo!.maxSkillEnergy));

    /// <summary>Writes what a skill costs, in a match or outside.</summary>
    public static string WriteCost(float energy) => Write(GetUISkillCost(energy));

    /// <summary>Energy in units, down to half ones: many skills cost some.</summary>
    /// <param name="usualEnergy">The energy of a full hero who has learned nothing.</param>
    public static float GetUIMana(float energy, float usualEnergy) => MathF.Floor(2 * energy * UsualUnits / usualEnergy) / 2;

    /// <summary>
    /// A cost in units. Tenths count here, so that players see what they have learned to save. It is never less than it takes: whoever has as much
    /// must be able to cast it.
    /// </summary>
    public static float GetUISkillCost(float cost) => MathF.Ceiling(10 * cost / EnergyPerUnit - Rounding) / 10;

    private static string Write(float units)
    {
        var whole = (int)units;
        if (units - whole != 0.5f) return units.ToString("0.#", Localization.numbers);
        return whole == 0 ? "½" : $"{whole}½";
    }
}
