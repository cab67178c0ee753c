using Stage.Drawing;
using Stage.Windows;
using Stage.Windows.Components;
using Stage.Windows.Layout;
using Stage.Windows.Modules;
using VL2.Database;
using VL2.Profiles;
using VL2.UI;

namespace VL2.Heroes;

/// <summary>Introduces a card that comes along for the first time: in a small match, and in words.</summary>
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
        Get<CardStage>()!.SetCard(card);
        title.SetText(card.info.GetTitle());
        text.SetText(() => card.ownSkill.Describe());
        Get<ButtonComponent>()!.SetCallback(() => HideAndEnd());
    }

    /// <summary>Puts the words beside the match, so that the button is seen also where everything is large.</summary>
    protected override void BuildLayout(Ui ui)
    {
        var words = ui.Column(ui.Text(card.rarity == null ? "Deck|NewTalent" : "Deck|New", TextRole.Small), title = ui.Text(default, TextRole.Heading), text = ui.Text(),
            ui.NextButton("Deck|TakeAlong"));
        ui.Popup(Width, ui.Row(new CardStage(pictures).MinHeight(StageHeight).Grow(), words.Grow()));
        ui.Module(new BackgroundCloseable { onlyByKey = true }); // the card isn't introduced again
    }
}
