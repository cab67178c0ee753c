using KX.Content;
using Stage.Texts;
using Stage.Windows;
using Stage.Windows.Components;
using VL2.Database;
using VL2.Database.Managers;

namespace VL2.Events.Battles;

/// <summary>Describes a special rule of an event's battles.</summary>
internal sealed class BattleRuleComponent : TextComponent
{
    public BattleRuleComponent()
    {
        role = TextRole.Strong;
        maxLines = 2;
        bestFit = true;
    }

    /// <param name="around">A text with a placeholder for the rule.</param>
    public void SetInfo(CurrentEvent current, LocalizationKey around = default)
    {
        var rules = current.rules.battle?.rules ?? [];
        var shown = DatabaseManager.GetFilteredFirst<CustomRulesInfo>(info => rules.Contains(info.clientId) && !info.keyGameplayTooltip.IsNone());
        active = shown != null;
        if (shown == null) return;
        SetText(() => around.IsNone() ? shown.Describe() : Localization.Get(around, shown.Describe()));
    }
}
