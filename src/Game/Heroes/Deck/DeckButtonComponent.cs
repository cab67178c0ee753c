using Stage.Drawing;
using Stage.Windows;
using Stage.Windows.Components;
using Stage.Windows.Layout;
using VL2.Database;
using VL2.Profiles;

namespace VL2.Heroes;

/// <summary>
/// The cards and the talent that a hero takes along, in small. A press leads to where they can be changed, first of all the one that was pressed.
/// </summary>
public sealed class DeckButtonComponent : ButtonComponent
{
    private readonly SmallCardComponent[] cards;
    private readonly bool isFree;
    private HeroInfo hero = null!;
    private int pressed;

    /// <param name="isFree">Whether it is for matches on this machine.</param>
    public DeckButtonComponent(Pictures pictures, bool isFree = false)
    {
        this.isFree = isFree;
        layout = LineLayout.Row(Theme.smallGap, Align.Center);
        padding = (Theme.gap, Theme.smallGap, Theme.gap, Theme.gap);
        cards = [.. Enumerable.Range(0, Deck.Slots).Select(_ => Add(new SmallCardComponent()))];
        SetCallback(() => WindowSystem.Show<ChooseDeckScreen>(screen => screen.OnParametersPass(pictures, hero.clientId, pressed, isFree)));
    }

    public override string description => "button \"deck\"";

    public void SetHero(HeroInfo hero)
    {
        this.hero = hero;
        Deck deck = isFree ? new FreeDeck(hero) : new PlayerDeck(hero);
        foreach (var (slot, card) in cards.Index()) card.SetInfo(deck.IsOpen(slot) ? deck[slot] : null, deck);
    }

    public override bool OnPointerClicked(PointerEvent click)
    {
        pressed = int.Max(0, Array.FindIndex(cards, card => card.placeOnStage.Contains(click.position)));
        var isTaken = base.OnPointerClicked(click);
        pressed = 0; // keys press the button as a whole
        return isTaken;
    }
}

/// <summary>A card so small that only its picture, its level and a mark find room.</summary>
internal sealed class SmallCardComponent : PanelComponent
{
    private const float Size = 54, Edge = 4, DotSize = 11;

    private readonly ImageComponent icon = new();
    private readonly LevelDots dots = new();

    public SmallCardComponent()
    {
        padding = Edge;
        this.Size(Size, Size).Align(Align.Center);
        Add(icon);
    }

    public void SetInfo(DeckCard? card, Deck deck)
    {
        icon.picture = card?.info.GetIconResource(IconSize.Normal) ?? default;
        dots.SetInfo(card, card == null ? default : deck.GetState(card));
        purpose = card == null ? null : card.Tell;
    }

    protected override void DrawOver(Painter painter)
    {
        base.DrawOver(painter);
        dots.Draw(painter, new(0, 0, size.x, size.y + DotSize / 2), DotSize);
    }
}
