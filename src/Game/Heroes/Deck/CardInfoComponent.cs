using KX.Content;
using Stage.Drawing;
using Stage.Windows;
using Stage.Windows.Components;
using Stage.Windows.Layout;
using VL2.Database;
using VL2.Gameplay.HUD;

namespace VL2.Heroes;

/// <summary>Shows what a card does, in a small match and in words, and lets the hero take it along.</summary>
internal sealed class CardInfoComponent : PanelComponent
{
    private const float SignSize = 24, LeastShow = 80;

    private readonly CardStage stage;
    private readonly TextComponent title = new() { role = TextRole.Title, maxLines = 1, bestFit = true };
    private readonly TextComponent text = new() { maxLines = 4, bestFit = true };
    private readonly TextComponent cost, rest;
    private DeckCard? card;

    public CardInfoComponent(Pictures pictures)
    {
        (layout, padding) = (new LineLayout(true, Theme.smallGap), (Theme.gap, Theme.gap, Theme.gap, Theme.gap + 4));
        var picture = Add(new Group().MinHeight(LeastShow).Grow());
        stage = picture.Add(new CardStage(pictures));
        var head = picture.Add(new Group { layout = new LineLayout(false, 4) }.Margin((Theme.gap, 4)).Align(Stage.Windows.Align.Stretch, Stage.Windows.Align.End));
        head.Add(title.Grow().Align(Stage.Windows.Align.Center));
        var numbers = head.Add(new PanelComponent(PanelKind.Hollow) { layout = new LineLayout(false, 4), padding = (Theme.smallGap, 4, 0, 4) });
        cost = AddNumber(numbers, "icon/mana");
        rest = AddNumber(numbers, "icon/clock");
        Add(text);
        take = Add(new ButtonComponent { kind = ButtonKind.Next });
    }

    public ButtonComponent take { get; }

    /// <param name="isTaken">The hero has it already.</param>
    public void SetInfo(DeckCard card, bool isTaken)
    {
        take.SetEnabledState(!isTaken);
        take.SetText(isTaken ? "Deck|Taken" : "Deck|Take");
        take.SetIcon(isTaken ? "icon/check" : default);
        if (this.card == card) return;
        this.card = card;
        stage.SetCard(card);
        title.SetText(card.info.GetTitle());
        text.SetValue(card.info.Describe());
        cost.SetValue(Mana.WriteCost(card.info.cost));
        rest.SetText("Deck|Seconds", (float)card.info.skillResource!.cooldown);
    }

    public override void OnLocalizationChanged()
    {
        base.OnLocalizationChanged();
        text.SetValue(card?.info.Describe());
    }

    private static TextComponent AddNumber(WindowObject line, PictureId sign)
    {
        line.Add(new ImageComponent { picture = sign }.Size(SignSize, SignSize).Align(Stage.Windows.Align.Center));
        return line.Add(new TextComponent { role = TextRole.Badge }.Align(Stage.Windows.Align.Center).Margin((0, 0, Theme.smallGap, 0)));
    }
}
