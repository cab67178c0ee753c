using Stage.Windows;
using Stage.Windows.Components;
using Stage.Windows.Layout;
using VL2.Online;
using VL2.Profiles;
using VL2.Rewards;
using VL2.ServerApi;

namespace VL2.Heroes;

/// <summary>How near a card is to its next level, and the button that brings it there.</summary>
public sealed class ActionButtonsComponent : WindowComponent
{
    private readonly CardProgressComponent progress = new();
    private readonly CostButtonComponent upgradeButton = new() { kind = ButtonKind.Next };
    private ProfileSkill skill = null!;

    public ActionButtonsComponent()
    {
        layout = new LineLayout(false, Theme.smallGap);
        Add(progress.Grow().Align(Stage.Windows.Align.Center));
        Add(upgradeButton);
        upgradeButton.SetText("Deck|Improve");
        upgradeButton.SetCallback(DoUpgrade);
    }

    public void SetInfo(ProfileSkill skill)
    {
        this.skill = skill;
        progress.SetInfo(skill);
        upgradeButton.active = !skill.isMaxLevel;
        upgradeButton.SetColor(skill.hasCardsForUpgrade ? null : Theme.disabled);
        if (skill.nextLevel is { } next) upgradeButton.SetInfo([GetCost(next)]);
    }

    /// <summary>The card's next level. Who lacks something for it learns where to get that.</summary>
    public void DoUpgrade()
    {
        if (skill.nextLevel is not { } next) return;
        if (!skill.hasCardsForUpgrade) WindowSystem.Explain(upgradeButton, "Deck|CopiesMissing", next.cards - skill.cards);
        else new Purchase<ModelTO>(upgradeButton, GetCost(next))
        {
            request = answer => NetworkManager.CraftSkill(skill.id, skill.level, answer),
            touched = ProfileRequestMask.Resources | ProfileRequestMask.Skills,
            drops = _ => [new() { currencies = [new(Currency.Runes, next.runes)] }],
        }.Start();
    }

    private static CostTO GetCost(CraftDataSkillsTO.ItemTO level) => new() { currency = new(Currency.Gold, level.gold) };
}
