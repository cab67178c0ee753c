using KX;
using Stage.Texts;
using Stage.Windows;
using VL2.Gameplay;

namespace VL2.Database;

/// <summary>Converts energy to the units that players see. Ten units are a hero's usual maximum.</summary>
internal static class ManaConversion
{
    /// <summary>The colour that stands for energy in the interface.</summary>
    public static readonly Color color = Color.Parse("#45b4f5");

    /// <summary>A dark shade of <see cref="color"/>, for what isn't full or ready yet.</summary>
    public static readonly Color glass = Color.Lerp(color, Theme.outline, 0.75f);

    /// <summary>The number of units in a hero's usual maximum energy.</summary>
    private const int UsualUnits = 10;

    private const int EnergyPerUnit = 50;

    /// <summary>The tolerance for rounding errors.</summary>
    private const float Rounding = 0.001f;

    public static string Write(Player player, float energy) => Write(GetUIMana(energy, player.heroInfo!.maxSkillEnergy));

    /// <summary>Writes a skill's cost in units.</summary>
    public static string WriteCost(float energy) => Write(GetUISkillCost(energy));

    /// <summary>Energy in units, rounded down to halves, because some skills cost half a unit.</summary>
    /// <param name="usualEnergy">A hero's maximum energy without learned skills.</param>
    public static float GetUIMana(float energy, float usualEnergy) => MathF.Floor(2 * energy * UsualUnits / usualEnergy) / 2;

    /// <summary>A cost in units. It is rounded up to tenths, so that a player with this much energy can always pay it.</summary>
    public static float GetUISkillCost(float cost) => MathF.Ceiling(10 * cost / EnergyPerUnit - Rounding) / 10;

    private static string Write(float units)
    {
        var whole = (int)units;
        if (units - whole != 0.5f) return units.ToString("0.#", Localization.numbers);
        return whole == 0 ? "½" : $"{whole}½";
    }
}
