using Stage.Input;
using Stage.Sounds;
using Stage.Windows;
using Stage.Windows.Components;
using Stage.Windows.Layout;
using VL2.Database;
using VL2.Gameplay.Modules.Input;
using VL2.Managers;
using VL2.Online;
using VL2.Profiles;
using VL2.Rewards;
using VL2.ServerApi;

namespace VL2.Heroes;

/// <summary>The progress of a card to its next level, and the upgrade button.</summary>
public sealed class ActionButtonsComponent : WindowComponent
{
    private const float GainSize = 20;
    private const Key UpgradeKey = Key.U;
    private const PadButton UpgradePadButton = PadButton.West;

    private readonly CardProgressComponent progress = new();
    private readonly CostButtonComponent upgradeButton = new() { isEssential = true };
    private readonly Group gain = new() { layout = LineLayout.Row(4) };
    private readonly ImageComponent gainSign = new();
    private readonly TextComponent gainCount = new() { role = TextRole.Small };
    private readonly KeyPrompt prompt = new(UpgradeKey, UpgradePadButton);
    private ProfileSkill skill = null!;

    public ActionButtonsComponent()
    {
        layout = LineLayout.Row(Theme.smallGap);
        var way = Add(new Group { layout = LineLayout.Column(2) }.Grow().Align(Align.Center));
        way.Add(progress);
        way.Add(gain.Align(Align.Center));
        gain.Add(gainSign.Size(GainSize, GainSize).Align(Align.Center));
        gain.Add(gainCount);
        var place = Add(new Group());
        place.Add(upgradeButton);
        place.Add(prompt.Margin((-10, -12, 0, 0)).Align(Align.Start, Align.Start));
        upgradeButton.SetText("Deck|Improve");
        upgradeButton.SetCallback(DoUpgrade);
    }

    /// <summary>Upgrades the card with a shortcut, since moving the selection to the button would select other cards on the way.</summary>
    public bool OnKey(Key key) => key == UpgradeKey && isActiveInTree && upgradeButton.OnSubmit();

    public bool OnPadButton(PadButton button) => button == UpgradePadButton && isActiveInTree && upgradeButton.OnSubmit();

    public void SetInfo(ProfileSkill skill)
    {
        this.skill = skill;
        progress.SetInfo(skill);
        upgradeButton.active = !skill.isMaxLevel;
        upgradeButton.SetColor(skill.hasCardsForUpgrade ? null : Theme.disabled);
        gain.active = false;
        if (skill.nextLevel is not { } next) return;
        upgradeButton.kind = skill.IsUpgradeAvailable(SocialUtils.player) ? ButtonKind.Next : ButtonKind.Quiet;
        upgradeButton.SetInfo([new() { currency = new(Currency.Gold, next.gold) }]);
        var runes = GameResourcesManager.Get(SocialUtils.player.surplus.Replace(CraftManager.MakeCargo(GiftType.Runes, 0, next.runes)));
        gain.active = !skill.isMaxLevel && !runes.gathersSilently;
        gain.purpose = runes.DescribeWithName;
        gainSign.picture = runes.GetIcon(IconSize.Small);
        gainCount.SetValue(runes.value, "+{0}");
    }

    /// <summary>Upgrades the card, or shows where to get what is missing.</summary>
    public void DoUpgrade()
    {
        var skill = this.skill; // the player may select another card before the purchase is complete
        if (skill.isMaxLevel) return;
        if (!skill.hasCardsForUpgrade) Tips.Explain(upgradeButton, "Deck|CopiesMissing", skill.copiesMissing);
        else new Purchase<DropItemResponseTO>(upgradeButton)
        {
            request = callback => NetworkManager.CraftSkill(skill.id, skill.level, callback),
            drops = drop => [drop],
        }.Start(hasGrown =>
        {
            if (hasGrown) Celebrate(skill.clientId, skill.level + 1);
        });
    }

    private void Celebrate(int clientId, int level)
    {
        AnalyticsManager.SendEvent("upgrade_order", ("order_id", $"{clientId}"), ("level", $"{level}"));
        Sound.Play("reward");
        upgradeButton.motion.Hop();
    }

    protected override void Update(float elapsed)
    {
        base.Update(elapsed);
        prompt.active = LastInputDevice.isSelecting && upgradeButton.active;
    }
}

/// <summary>The copies that the player has of a card, and the number needed for the next level.</summary>
public sealed class CardProgressComponent : ProgressComponent
{
    private int clientId;

    public void SetInfo(ProfileSkill skill)
    {
        var isSame = clientId == skill.clientId;
        clientId = skill.clientId;
        color = skill.hasCardsForUpgrade || skill.isMaxLevel ? Theme.good : Theme.accent;
        if (skill.nextLevel is { } next)
        {
            label.SetValue(skill.cards, TextComponent.Share, countUp: isSame, next.cards);
            Fill((float)skill.cards / next.cards, isSame);
        }
        else
        {
            label.SetText("Deck|TopLevel");
            Fill(1, isSame);
        }
    }

    private void Fill(float share, bool isCounting)
    {
        if (isCounting) AnimateTo(share);
        else SetValue(share);
    }
}
