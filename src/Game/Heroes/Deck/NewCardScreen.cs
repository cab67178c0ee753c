using Stage.Drawing;
using Stage.Windows;
using Stage.Windows.Components;
using Stage.Windows.Layout;
using Stage.Windows.Modules;
using VL2.Database;
using VL2.Profiles;
using VL2.UI;

namespace VL2.Heroes;

/// <summary>Introduces a new card with a demo match and a description.</summary>
public sealed class NewCardScreen : Container
{
    private const float Width = 760, StageHeight = 240;

    private Pictures pictures = null!;
    private DeckCard card = null!;

    private TextComponent title = null!, text = null!;

    public void OnParametersPass(Pictures pictures, DeckCard card) => (this.pictures, this.card) = (pictures, card);

    public override void OnInit()
    {
        base.OnInit();
        Get<CardDemoMatchComponent>()!.SetCard(card);
        title.SetText(card.info.GetTitle());
        text.SetText(() => card.ownSkill.Describe());
        Get<ButtonComponent>()!.SetCallback(() => HideAndEnd());
    }

    /// <summary>Puts the text beside the demo match, so that the button stays visible even if the interface is enlarged.</summary>
    protected override void BuildLayout(UiBuilder ui)
    {
        var texts = ui.Column(ui.Text(card.rarity == null ? "Deck|NewTalent" : "Deck|New", TextRole.Small),
            title = ui.Text(default, TextRole.Heading), text = ui.Text(),
            ui.NextButton("Deck|TakeAlong"));
        ui.Popup(Width, ui.Row(new CardDemoMatchComponent(pictures).MinHeight(StageHeight).Grow(), texts.Grow()));
        ui.Module(new BackgroundCloseable { onlyByKey = true }); // a click outside must not close it: the card isn't introduced again
    }
}
