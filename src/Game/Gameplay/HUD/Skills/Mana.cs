using KX;

namespace VL2.Gameplay.HUD;

/// <summary>
/// Energy as players read it: a full hero has ten units, or more if they have learned to, and what costs half a unit is written with a half.
/// </summary>
internal static class Mana
{
    /// <summary>Whatever has to do with energy has this colour, and nothing else.</summary>
    public static readonly Color color = Color.Parse("#45b4f5");

    public static string Write(Player player, float energy) => Write(Math.GetUIMana(energy, player.heroInfo!.maxSkillEnergy));

    /// <summary>Of a skill, in a match or outside.</summary>
    public static string WriteCost(float energy) => Write(Math.GetUISkillCost(energy));

    private static string Write(float units)
    {
        var whole = (int)units;
        return units - whole != 0.5f ? $"{units:0.#}" : whole == 0 ? "½" : $"{whole}½";
    }
}
