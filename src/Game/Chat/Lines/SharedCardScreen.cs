using Stage.Windows;
using Stage.Windows.Components;
using Stage.Windows.Layout;
using Stage.Windows.Modules;
using VL2.Database;
using VL2.Heroes;
using VL2.Profiles;
using VL2.UI;
using VL2.UI.Components;

namespace VL2.Chat;

/// <summary>A shared card, with a demo match and a description.</summary>
public sealed class SharedCardScreen : Container
{
    private const float Width = 620, StageHeight = 230;

    private DeckCard card = null!;

    private TextComponent words = null!;

    public static void Open(DeckCard card)
    {
        if (HomeScreen.current != null) WindowSystem.Show<SharedCardScreen>(screen => screen.OnParametersPass(card));
    }

    public void OnParametersPass(DeckCard card) => this.card = card;

    public override void OnInit()
    {
        base.OnInit();
        var skill = card.skill.GetSkillData(heroSkinIndex: 0)!;
        var demo = Get<CardDemoComponent>()!;
        demo.SetCard(card);
        demo.SetNumbers(card.info.cost, skill.cooldown);
        words.SetText(() => card.info.Describe(skill));
    }

    protected override void BuildLayout(UiBuilder ui)
    {
        ui.Popup(Width, new CardDemoComponent(HomeScreen.current!.pictures).MinHeight(StageHeight), words = ui.Text(), new BackButtonComponent());
        ui.Module(new BackgroundCloseable());
    }
}
