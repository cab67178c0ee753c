using Stage.Drawing;
using Stage.Input;
using Stage.Windows;
using Stage.Windows.Components;
using Stage.Windows.Layout;
using VL2.Database;
using VL2.Online;
using VL2.Profiles;

namespace VL2.Heroes;

/// <summary>The slots of a hero's deck, the cards for the selected slot, and the description of the selected card.</summary>
public sealed class ChooseDeckComponent : WindowComponent
{
    /// <summary>The relative heights of the slots and of the list of cards, and the aspect ratio of a card with its name beside it.</summary>
    private const float SlotsShare = 4, CardsShare = 9, NamedAspect = 2.1f;

    /// <summary>The value of <c>slot</c> while the cards for all slots are listed.</summary>
    private const int AllSlots = -1;

    private readonly ChooseDeckCardFilterItem[] cardsFilter = [.. Enumerable.Range(0, Deck.Slots).Select(_ => new ChooseDeckCardFilterItem())];
    private readonly TextComponent caption = new() { role = TextRole.Strong, maxLines = 1, bestFit = true };
    private readonly ListComponent cardsList = new() { layout = new CardsLayout(Theme.smallGap, NamedAspect) };

    /// <summary>
    /// The sort key of each card in the list. It stays the same while the page is open, so that cards don't move under the pointer after an upgrade.
    /// </summary>
    private readonly Dictionary<(HeroInfo hero, int card), int> places = [];

    private readonly CardInfoComponent info;
    private readonly HoverDelay hover = new();
    private Deck deck = null!;
    private DeckCard? shown;
    private int slot;

    /// <param name="slot">The slot that is selected at first.</param>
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
        var titles = new SharedFontSize();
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

    /// <summary>Shows a card, or the cards for a slot, as soon as it is selected with keys or a gamepad.</summary>
    public override void OnPartSelected(WindowObject part)
    {
        base.OnPartSelected(part);
        if (!LastInputDevice.isSelecting) return;
        if (part is ChooseDeckCardFilterItem filter)
        {
            if (Array.IndexOf(cardsFilter, filter) is var index && deck.IsOpen(index)) ChooseSlot(index);
        }
        else if (part is CardItemComponent item) Show(item.card!);
    }

    /// <summary>
    /// Lists the cards that fit into a slot. Those with enough copies for their next level come first, and missing cards come last. Beginners only
    /// see cards that they have.
    /// </summary>
    /// <param name="slot">The index of the slot; -1 for all slots.</param>
    public void ChooseSlot(int slot)
    {
        this.slot = slot;
        DeckCard[] choices = [.. (slot == AllSlots ? deck.FindAllChoices() : deck.FindChoices(slot))
            .Where(card => !SocialUtils.player.isBeginner || !deck.GetState(card).isMissing).OrderBy(GetPlace)];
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

    /// <summary>Shows a card without putting it into the deck.</summary>
    public void Show(DeckCard card)
    {
        if (card == shown) return;
        shown = card;
        UpdateAll();
    }

    protected override void Update(float elapsed)
    {
        base.Update(elapsed);
        if (hover.HasStopped(elapsed) && FindPointedAt()?.card is { } card) Show(card);
    }

    /// <summary>The card in the list that is selected with keys or a gamepad; null if there is none.</summary>
    private CardItemComponent? FindSelected() => LastInputDevice.isSelecting ? cards.FirstOrDefault(item => item == WindowInput.Selected) : null;

    private CardItemComponent? FindPointedAt() => cardsFilter.Concat(cards).FirstOrDefault(item => item.state == ButtonState.Highlighted);

    /// <summary>
    /// Shows the pressed card and puts it into the deck, or explains why that isn't possible. With a mouse or a finger, players have to confirm the
    /// change, because they may not have read the card's description yet.
    /// </summary>
    private void Press(CardItemComponent item)
    {
        var card = item.card!;
        var place = FindTargetSlot(card);
        Show(card);
        if (deck.GetState(card).isMissing) ExplainMissing(item);
        else if (!deck.IsOpen(place)) Tips.Explain(item, CardText.DescribeSlot(place, isOpen: false));
        else if (card == deck[place]) Tips.Explain(item, "Deck|Taken");
        else if (!deck.canChange) NextHero.Explain(deck.hero, item);
        else if (LastInputDevice.isSelecting) Take(card, place);
        else Offer(item, place);
    }

    /// <summary>The slot into which a card would be put.</summary>
    private int FindTargetSlot(DeckCard card) => slot == AllSlots ? deck.FindSlot(card) : slot;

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
        else OfflineNotices.ShowNoInternet(); // the server hasn't sent the contents of the chests yet
    }

    private void UpdateAll()
    {
        if (shown != null) deck.See(shown);
        foreach (var (index, item) in cardsFilter.Index())
        {
            Update(item, deck.IsOpen(index) ? deck[index] : null);
            item.isChosen = index == slot;
            item.isLocked = !deck.IsOpen(index);
            if (item.isLocked) item.purpose = () => (default, CardText.DescribeSlot(index, isOpen: false));
        }
        if (slot == AllSlots) caption.SetText("Deck|ForAll");
        else caption.SetText(() => CardText.DescribeSlot(slot, deck.IsOpen(slot)));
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
