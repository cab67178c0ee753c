using VL2.Database;

namespace VL2.Gameplay.HUD;

/// <summary>Another form that a hero's talent takes once the army has fought enough.</summary>
/// <param name="progress">1 when it has.</param>
internal readonly record struct TalentForm(SlotSkillInfo? skill, int kills, int neededKills, float progress, bool isLocked)
{
    /// <summary>Each begins where the one before it is complete.</summary>
    public static IEnumerable<TalentForm> FindAll(Player player)
    {
        var (kills, previous) = (player.values.kills, 0);
        var left = player.customRules.skills.GetTalentForms().Length;
        foreach (var variant in player.heroInfo?.talent?.variants ?? [])
        {
            var needed = variant.filter.GetValue();
            var isLocked = left-- <= 0 || !variant.IsAvailable;
            var progress = isLocked ? 0 : kills >= needed ? 1 : float.Max(0, (kills - previous) / (needed - previous));
            yield return new(variant.skill, int.Min((int)kills, needed), needed, progress, isLocked);
            previous = needed;
        }
    }
}
