using Stage.Drawing;
using Stage.Windows;
using Stage.Windows.Components;
using Stage.Windows.Layout;
using Stage.Windows.Modules;
using VL2.Database;
using VL2.Online;
using VL2.Profiles;
using VL2.Rewards;
using VL2.ServerApi;
using VL2.UI;
using static VL2.ServerApi.ChallengesResponseTO.ChallengeItemTO;

namespace VL2.Matches;

/// <summary>Explains how to earn a booster that the player doesn't have, and sells it.</summary>
public sealed class MissingBoosterScreen : Container
{
    /// <summary>The name that servers already have in their statistics.</summary>
    protected override string analyticsName => "BakeBoosterScreen";

    private const float Width = 560;

    private readonly TextComponent title = new() { role = TextRole.Heading, textAlign = TextAlign.Center };
    private readonly RewardItemComponent thing = new();
    private readonly TextComponent descriptionText = new() { textAlign = TextAlign.Center };
    private readonly TextComponent text = new() { role = TextRole.Small, textAlign = TextAlign.Center };
    private readonly CostButtonComponent bake = new();
    private BoosterRulesTO rules = null!;
    private int card;
    private Action onBaked = null!;
    private ButtonComponent stay = null!;

    /// <param name="onBaked">Called when the player has bought the booster.</param>
    public void OnParametersPass(BoosterRulesTO rules, int card, Action onBaked) => (this.rules, this.card, this.onBaked) = (rules, card, onBaked);

    /// <summary>Returns the button that closes the window, so that nobody buys the booster by accidentally pressing twice.</summary>
    public override WindowObject GetNavigationDefault() => stay;

    public override void OnInit()
    {
        base.OnInit();
        var booster = DeckCard.Of(SkillsManager.GetSkill(card))!;
        title.SetText(booster.info.GetTitle());
        descriptionText.SetText(() => booster.GetSkill(rules.level)!.Describe());
        thing.SetInfo(CraftManager.MakeCargo(GiftType.Booster, card, 1));
        text.SetText("Booster|Missing", rules.points);
        stay.SetCallback(() => Hide());
        bake.SetText("Booster|Bake");
        bake.SetInfo(rules.price!);
        bake.SetCallback(Buy);
    }

    protected override void BuildLayout(UiBuilder ui)
    {
        stay = ui.Button("Common|Cancel");
        ui.Popup(Width, title, thing.Align(Align.Center), descriptionText, text, ui.Centered(bake, stay));
        ui.Module(new BackgroundCloseable());
    }

    private void Buy() => new Purchase<ModelTO>(bake) { request = callback => NetworkManager.ReplenishBooster(card, callback) }.Start(hasWorked =>
    {
        if (!hasWorked) return;
        Hide();
        onBaked();
    });
}
