using KX;
using Stage.Drawing;
using Stage.Windows;
using Stage.Windows.Components;
using Stage.Windows.Layout;
using VL2.Database;
using VL2.Profiles;

namespace VL2.Heroes;

/// <summary>A small view of a hero's deck. A press opens the deck at the pressed card.</summary>
public sealed class DeckButtonComponent : ButtonComponent
{
    private readonly SmallSkillCardComponent[] cards;
    private readonly bool isFree;
    private HeroInfo hero = null!;
    private int pressed;

    /// <param name="isFree">Whether the deck is for offline matches.</param>
    public DeckButtonComponent(Pictures pictures, bool isFree = false)
    {
        this.isFree = isFree;
        layout = LineLayout.Row(Theme.smallGap, Align.Center);
        padding = (Theme.gap, Theme.smallGap, Theme.gap, Theme.gap);
        cards = [.. Enumerable.Range(0, Deck.Slots).Select(_ => Add(new SmallSkillCardComponent()))];
        SetCallback(() => WindowSystem.Show<ChooseDeckScreen>(screen => screen.OnParametersPass(pictures, hero.clientId, pressed, isFree)));
    }

    public override string description => "button \"deck\"";

    public void SetHero(HeroInfo hero)
    {
        this.hero = hero;
        Deck deck = isFree ? new OfflineMatchDeck(hero) : new PlayerDeck(hero);
        foreach (var (slot, card) in cards.Index())
        {
            card.SetInfo(deck.IsOpen(slot) ? deck[slot] : null, deck);
            card.isNew = !isFree && UnlockedSlots.next == slot;
        }
    }

    public override bool OnPointerClicked(PointerEvent click)
    {
        pressed = int.Max(0, Array.FindIndex(cards, card => card.placeOnStage.Contains(click.position)));
        var isTaken = base.OnPointerClicked(click);
        pressed = 0; // a key press opens the deck at the first slot
        return isTaken;
    }
}

/// <summary>A small card with its picture and level, but without its name and cost.</summary>
internal sealed class SmallSkillCardComponent : PanelComponent
{
    private const float Size = 54, Edge = 4, DotSize = 11, NewSize = 26;

    private readonly ImageComponent icon = new();
    private readonly LevelDots dots = new();

    public SmallSkillCardComponent()
    {
        padding = Edge;
        this.Size(Size, Size).Align(Align.Center);
        Add(icon);
    }

    /// <summary>Whether to mark the card as new.</summary>
    public bool isNew { get; set; }

    public void SetInfo(DeckCard? card, Deck deck)
    {
        icon.picture = card?.info.GetIconResource(IconSize.Normal) ?? default;
        dots.SetInfo(card, card == null ? default : deck.GetState(card));
        purpose = card == null ? null : card.Describe;
    }

    protected override void DrawOver(Painter painter)
    {
        base.DrawOver(painter);
        dots.Draw(painter, new(0, 0, size.x, size.y + DotSize / 2), DotSize);
        var corner = new Rect(size.x - NewSize * 0.75f, -NewSize * 0.25f, NewSize, NewSize);
        if (isNew) painter.Draw(painter.pictures.Get("icon/new"), corner, Color.white, Color.white);
    }
}
