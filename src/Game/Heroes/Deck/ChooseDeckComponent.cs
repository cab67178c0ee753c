using Stage.Drawing;
using Stage.Input;
using Stage.Windows;
using Stage.Windows.Components;
using Stage.Windows.Layout;
using VL2.Database;
using VL2.Profiles;

namespace VL2.Heroes;

/// <summary>
/// The slots of a hero, below them all that fits the chosen slot, and beside them what the card does that is looked at. A second press on that
/// one takes it along.
/// </summary>
public sealed class ChooseDeckComponent : WindowComponent
{
    /// <summary>Of the height: two rows of cards need more than one.</summary>
    private const float SlotsShare = 4, CardsShare = 9;

    private readonly ChooseDeckCardFilterItem[] cardsFilter = [.. Enumerable.Range(0, PlayerDeck.Slots).Select(_ => new ChooseDeckCardFilterItem())];
    private readonly ListComponent cardsList = new() { template = () => new CardItemComponent(), layout = new CardsLayout(Theme.gap) };
    private readonly CardInfoComponent info;
    private HeroInfo hero = null!;
    private PlayerDeck deck = null!;
    private DeckCard? shown;
    private int slot;

    public ChooseDeckComponent(Pictures pictures)
    {
        layout = new LineLayout(false, Theme.gap);
        var left = Add(new Group { layout = new LineLayout(true, Theme.gap) }.Grow());
        var tray = left.Add(new PanelComponent(PanelKind.Wood) { layout = new CardsLayout(Theme.gap), padding = (12, 12, 12, 19) }.Grow(SlotsShare));
        foreach (var (index, item) in cardsFilter.Index())
        {
            tray.Add(item);
            item.SetCallback(() => ChooseSlot(index));
        }
        left.Add(cardsList.Grow(CardsShare));
        info = Add(new CardInfoComponent(pictures).Grow());
        info.take.SetCallback(Take);
        this.Follow(UpdateAll, CallbackEventType.HeroesChanged, CallbackEventType.SkillCardsChanged);
    }

    private IEnumerable<CardItemComponent> cards => Enumerable.Range(0, cardsList.Count).Select(cardsList.GetItem<CardItemComponent>);

    public void SetInfo(HeroInfo hero)
    {
        (this.hero, deck) = (hero, new(hero));
        ChooseSlot(0);
    }

    /// <summary>Keys and gamepads show at once what they come to.</summary>
    public override void OnPartSelected(WindowObject part)
    {
        base.OnPartSelected(part);
        if (!LastDevice.isSelecting) return;
        if (part is ChooseDeckCardFilterItem filter) ChooseSlot(Array.IndexOf(cardsFilter, filter));
        else if (part is CardItemComponent item) Show(item.card!);
    }

    /// <param name="slot">From 0; the last one holds the talent.</param>
    public void ChooseSlot(int slot)
    {
        this.slot = slot;
        shown = deck[slot];
        var choices = deck.FindChoices(slot);
        cardsList.Fill<CardItemComponent>(choices.Length, (item, index) =>
        {
            item.SetInfo(choices[index]);
            item.SetCallback(() => Press(choices[index]));
        });
        UpdateAll();
    }

    private void Press(DeckCard card)
    {
        if (card != shown) Show(card);
        else if (card != deck[slot]) Take();
    }

    private void Show(DeckCard card)
    {
        shown = card;
        UpdateAll();
    }

    private void Take()
    {
        if (HeroesManager.HasJoined(hero)) deck.Put(shown!, slot, info.take);
        else NextHero.Explain(hero, info.take);
    }

    private void UpdateAll()
    {
        foreach (var (index, item) in cardsFilter.Index())
        {
            item.SetInfo(deck[index]);
            item.isChosen = index == slot;
        }
        var taken = deck[slot];
        foreach (var item in cards) (item.isChosen, item.isTaken) = (item.card == shown, item.card == taken);
        if (shown != null) info.SetInfo(shown, shown == taken);
    }
}
