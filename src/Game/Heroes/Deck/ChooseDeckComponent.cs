using Stage.Drawing;
using Stage.Input;
using Stage.Windows;
using Stage.Windows.Components;
using Stage.Windows.Layout;
using VL2.Database;
using VL2.Online;
using VL2.Profiles;

namespace VL2.Heroes;

/// <summary>
/// The slots of a hero, below them all that fits the chosen slot, and beside them what the card does that is looked at. A press on a card only
/// offers to take it along, and one more press on the chosen slot shows the cards for all slots.
/// </summary>
public sealed class ChooseDeckComponent : WindowComponent
{
    /// <summary>
    /// Shares of the height for the slots and for the cards, since two rows of cards need more than one, and the width of a named card beside its
    /// height.
    /// </summary>
    private const float SlotsShare = 4, CardsShare = 9, NamedAspect = 2.1f;

    /// <summary>In the place of a slot: no single one is chosen.</summary>
    private const int AllSlots = -1;

    private readonly ChooseDeckCardFilterItem[] cardsFilter = [.. Enumerable.Range(0, Deck.Slots).Select(_ => new ChooseDeckCardFilterItem())];
    private readonly TextComponent caption = new() { role = TextRole.Strong, maxLines = 1, bestFit = true };
    private readonly ListComponent cardsList = new() { layout = new CardsLayout(Theme.smallGap, NamedAspect) };

    /// <summary>Where cards stood when the page showed them first: nothing moves under the pointer because a card has grown.</summary>
    private readonly Dictionary<(HeroInfo hero, int card), int> places = [];

    private readonly CardInfoComponent info;
    private readonly RestingPointer pointer = new();
    private Deck deck = null!;
    private DeckCard? shown;
    private int slot;

    /// <param name="slot">The slot whose cards are seen first.</param>
    public ChooseDeckComponent(Pictures pictures, int slot)
    {
        this.slot = slot;
        layout = LineLayout.Row(Theme.gap);
        var left = Add(new Group { layout = LineLayout.Column(Theme.gap) }.Grow());
        var tray = left.Add(new PanelComponent(PanelKind.Wood) { layout = new CardsLayout(Theme.gap), padding = (12, 12, 12, 19) }.Grow(SlotsShare));
        foreach (var (index, item) in cardsFilter.Index())
        {
            tray.Add(item);
            item.SetCallback(() => ChooseSlot(index == this.slot ? AllSlots : index));
        }
        var choices = left.Add(new PanelComponent { layout = LineLayout.Column(4), padding = (Theme.gap, Theme.smallGap, Theme.gap, Theme.gap) }
            .Grow(CardsShare));
        choices.Add(caption);
        choices.Add(cardsList.Grow());
        var titles = new AlikeTexts();
        cardsList.template = () => new CardItemComponent(titles);
        info = Add(new CardInfoComponent(pictures).Grow());
        this.Follow(UpdateAll, CallbackEventType.HeroesChanged, CallbackEventType.SkillCardsChanged, CallbackEventType.ResourcesChanged,
            CallbackEventType.ShopChanged, CallbackEventType.QuestsChanged);
    }

    private IEnumerable<CardItemComponent> cards => Enumerable.Range(0, cardsList.Count).Select(cardsList.GetItem<CardItemComponent>);

    public void SetInfo(Deck deck)
    {
        this.deck = deck;
        ChooseSlot(slot == AllSlots || deck.IsOpen(slot) ? slot : Enumerable.Range(0, Deck.Slots).First(deck.IsOpen));
    }

    /// <summary>Shows at once what keys and gamepads come to.</summary>
    public override void OnPartSelected(WindowObject part)
    {
        base.OnPartSelected(part);
        if (!LastDevice.isSelecting) return;
        if (part is ChooseDeckCardFilterItem filter)
        {
            if (Array.IndexOf(cardsFilter, filter) is var index && deck.IsOpen(index)) ChooseSlot(index);
        }
        else if (part is CardItemComponent item) Show(item.card!);
    }

    /// <summary>
    /// Shows the cards that fit a slot. Those with enough copies for their next level come first, and those that are missing last. They keep their
    /// places as long as the page is open.
    /// </summary>
    /// <param name="slot">The slot, from 0; the last one holds the talent.</param>
    public void ChooseSlot(int slot)
    {
        this.slot = slot;
        DeckCard[] choices = [.. (slot == AllSlots ? deck.FindAllChoices() : deck.FindChoices(slot)).OrderBy(GetPlace)];
        cardsList.Fill<CardItemComponent>(choices.Length, (item, index) =>
        {
            item.SetInfo(choices[index], deck.GetState(choices[index]));
            item.SetCallback(() => Press(item));
        });
        shown = FindSelected()?.card ?? (slot != AllSlots ? deck[slot] : choices.Contains(shown) ? shown : choices.FirstOrDefault());
        UpdateAll();
    }

    private int GetPlace(DeckCard card)
    {
        var key = (deck.hero, card.clientId);
        if (!places.ContainsKey(key))
            places[key] = deck.GetState(card) switch { { copies: 1 } => 0, { isMissing: true } => 2, _ => 1 };
        return places[key];
    }

    /// <summary>Looks at a card without taking it along.</summary>
    public void Show(DeckCard card)
    {
        if (card == shown) return;
        shown = card;
        UpdateAll();
    }

    protected override void Update(float elapsed)
    {
        base.Update(elapsed);
        if (pointer.HasStopped(elapsed) && FindPointedAt()?.card is { } card) Show(card);
    }

    /// <summary>The selected card. While heroes change, the selection of keys and gamepads stays among the cards.</summary>
    private CardItemComponent? FindSelected() => LastDevice.isSelecting ? cards.FirstOrDefault(item => item == WindowInput.Selected) : null;

    private CardItemComponent? FindPointedAt() => cardsFilter.Concat(cards).FirstOrDefault(item => item.state == ButtonState.Highlighted);

    /// <summary>
    /// Shows a card, and takes it along or says why that can't be. With a pointer another press takes it: only keys and gamepads have shown it
    /// before.
    /// </summary>
    private void Press(CardItemComponent item)
    {
        var card = item.card!;
        var place = FindPlace(card);
        Show(card);
        if (deck.GetState(card).isMissing) ExplainMissing(item);
        else if (!deck.IsOpen(place)) Tips.Explain(item, CardUse.DescribeSlot(place, isOpen: false));
        else if (card == deck[place]) Tips.Explain(item, "Deck|Taken");
        else if (!deck.canChange) NextHero.Explain(deck.hero, item);
        else if (LastDevice.isSelecting) Take(card, place);
        else Offer(item, place);
    }

    /// <summary>The slot into which a card would go.</summary>
    private int FindPlace(DeckCard card) => slot == AllSlots ? deck.FindSlot(card) : slot;

    private void Offer(CardItemComponent item, int slot)
    {
        var button = new ButtonComponent { kind = ButtonKind.Next };
        button.SetText("Deck|TakeAlong");
        button.SetCallback(() =>
        {
            button.window!.Hide();
            Take(item.card!, slot);
        });
        Tips.Explain(item, button);
    }

    private void Take(DeckCard card, int slot)
    {
        deck.Put(card, slot);
        UpdateAll();
        if (deck[slot] == card) cardsFilter[slot].motion.Hop();
    }

    private void ExplainMissing(CardItemComponent item)
    {
        if (CardSource.Find(item.card!, deck.hero) is { } source) Tips.Explain(item, source.text, source.parameters);
        else OfflineNotices.ShowNoInternet(); // no server has told yet
    }

    private void UpdateAll()
    {
        if (shown != null) deck.See(shown);
        foreach (var (index, item) in cardsFilter.Index())
        {
            Update(item, deck.IsOpen(index) ? deck[index] : null);
            item.isChosen = index == slot;
            item.isLocked = !deck.IsOpen(index);
            if (item.isLocked) item.purpose = () => (default, CardUse.DescribeSlot(index, isOpen: false));
        }
        if (slot == AllSlots) caption.SetText("Deck|ForAll");
        else caption.SetText(() => CardUse.DescribeSlot(slot, deck.IsOpen(slot)));
        foreach (var item in cards)
        {
            Update(item, item.card);
            item.isChosen = item.card == shown;
            item.isTaken = cardsFilter.Any(slot => slot.card == item.card);
        }
        if (shown != null) info.SetInfo(shown, deck);
    }

    private void Update(CardItemComponent item, DeckCard? card) => item.SetInfo(card, card == null ? default : deck.GetState(card));
}
