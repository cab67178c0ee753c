using KX;
using Stage.Input;
using Stage.Texts;
using Stage.Windows;
using Stage.Windows.Components;
using Stage.Windows.Layout;
using VL2.Database;
using VL2.Heroes;
using VL2.Profiles;
using VL2.ServerApi.Gifts;
using static VL2.ServerApi.ChallengesResponseTO.ChallengeItemTO;

namespace VL2.Matches;

/// <summary>
/// Lets the player choose boosters for a battle. The hero's cards and the basket with the chosen boosters are on the left, all boosters are on the
/// right.
/// </summary>
internal sealed class BoostersComponent : WindowComponent
{
    /// <summary>
    /// The width shares of both columns, the height shares of the hero's cards and the basket, and the height of the text panel at the top.
    /// </summary>
    private const float OwnShare = 3, CardsShare = 8, DeckShare = 5, BasketShare = 4, WordsHeight = 76;
    private const int WordLines = 3;

    /// <summary>The key under which the profile stores the boosters that the player has chosen for the last battle.</summary>
    private const string TakenKey = "Boosters.Taken";

    private readonly TextComponent words = new() { role = TextRole.Strong, maxLines = WordLines, bestFit = true };
    private readonly PanelComponent own = MakeTray(), basket = MakeTray();
    private readonly List<ChooseDeckCardFilterItem> slots = [];
    private readonly ListComponent cards = new() { layout = new CardsLayout(Theme.gap) };
    private readonly List<int> taken = ReadTaken();
    private BoosterRulesTO rules = null!;
    private Card[] owned = [];

    /// <summary>The card that is described at the top, its level, and whether it is a booster; null if there is none.</summary>
    private (DeckCard card, int level, bool isBooster)? shownCard;

    private CardItemComponent? pointedAt;

    /// <summary>The id of a bought booster that still has to be put into the basket; 0 if there is none.</summary>
    private int baked;

    /// <param name="fight">The button that starts the battle, shown below the basket.</param>
    public BoostersComponent(WindowComponent fight)
    {
        layout = LineLayout.Column(Theme.gap);
        var panel = Add(new PanelComponent { padding = (Theme.gap, 8, Theme.gap, 12) }.Height(WordsHeight));
        panel.Add(words.Align(Align.Stretch, Align.Center));
        var table = Add(new Group { layout = LineLayout.Row(Theme.gap) }.Grow());
        var left = table.Add(new Group { layout = LineLayout.Column(Theme.smallGap) }.Grow(OwnShare));
        left.Add(own.Grow(DeckShare));
        left.Add(basket.Grow(BasketShare));
        left.Add(fight);
        for (var slot = 0; slot < Deck.Slots; slot++)
        {
            var item = own.Add(new CardItemComponent());
            item.SetCallback(() =>
            {
                Describe(item);
                Tips.Explain(item, "Booster|Own");
            });
        }
        var titles = new SharedFontSize();
        cards.template = () => new BoosterItemComponent(titles);
        table.Add(cards.Grow(CardsShare));
    }

    /// <summary>Saves the choice and returns it.</summary>
    /// <returns>The ids of the boosters in the basket.</returns>
    public int[] SaveChoice()
    {
        SocialUtils.player.binDataRaw.SetString(TakenKey, string.Join(',', taken));
        return [.. taken];
    }

    /// <summary>Shows the hero's own cards, which are always part of the battle.</summary>
    public void SetHero(HeroInfo hero)
    {
        var deck = new PlayerDeck(hero);
        foreach (var (slot, item) in own.Children.OfType<CardItemComponent>().Index())
        {
            item.active = deck.IsOpen(slot);
            item.SetInfo(deck[slot], new(deck[slot] is { } card ? deck.GetState(card).level : 0));
        }
        if (shownCard is { isBooster: false }) shownCard = null;
    }

    public void SetInfo(BoosterRulesTO rules, Card[] owned)
    {
        (this.rules, this.owned) = (rules, owned);
        taken.RemoveAll(card => CountOwned(card) == 0);
        if (taken.Count > rules.slots) taken.RemoveRange(rules.slots, taken.Count - rules.slots);
        if (CountOwned(baked) > 0)
        {
            if (taken.Count < rules.slots) taken.Add(baked);
            baked = 0;
        }
        while (slots.Count < rules.slots)
        {
            var slot = slots.Count;
            slots.Add(basket.AddPart(new ChooseDeckCardFilterItem()));
            slots[slot].SetCallback(() => PutBack(slot));
        }
        DeckCard[] all = [.. (ServerTables.instance.boosters.data.commonBoosters ?? []).OrderByDescending(card => CountOwned(card) > 0)
            .Select(card => DeckCard.Of(SkillsManager.GetSkill(card))).OfType<DeckCard>()];
        cards.Fill<BoosterItemComponent>(all.Length, (item, index) =>
        {
            item.isTaken = taken.Contains(all[index].clientId);
            item.SetBooster(all[index], rules.level, CountOwned(all[index].clientId));
            item.SetCallback(() => Press(item, all[index].clientId));
        });
        foreach (var (index, slot) in slots.Index())
            slot.SetInfo(index < taken.Count ? DeckCard.Of(SkillsManager.GetSkill(taken[index])) : null,
                new(rules.level, isBooster: true, isKept: index < taken.Count && BoosterItemComponent.IsReusable(taken[index])));
        UpdateDescription();
    }

    /// <summary>Hides the hero's own cards on a low screen, since the player can't change them here.</summary>
    public override Vector2 Measure(Vector2 available)
    {
        own.active = !WindowSystem.isScreenLow;
        return base.Measure(available);
    }

    /// <summary>Describes a card selected by keyboard or gamepad, like one under the pointer.</summary>
    public override void OnPartSelected(WindowObject part)
    {
        base.OnPartSelected(part);
        if (LastInputDevice.isSelecting && part is CardItemComponent item) Describe(item);
    }

    /// <summary>Describes the card under the pointer.</summary>
    protected override void Update(float elapsed)
    {
        base.Update(elapsed);
        var now = items.FirstOrDefault(item => item.state == ButtonState.Highlighted);
        if (now == pointedAt) return;
        pointedAt = now;
        if (now != null) Describe(now);
    }

    private IEnumerable<CardItemComponent> items
        => own.Children.OfType<CardItemComponent>().Concat(slots)
        .Concat(Enumerable.Range(0, cards.Count).Select(cards.GetItem<BoosterItemComponent>));

    /// <summary>Describes a card at the top. Also called when a card is pressed, because touch screens have no hovering.</summary>
    private void Describe(CardItemComponent item)
    {
        if (item.card is not { } card) return;
        var now = (card, item.level, isBooster: item.parent != own);
        if (shownCard == now) return;
        shownCard = now;
        UpdateDescription();
    }

    /// <summary>Updates the text at the top, which describes a card or gives a hint.</summary>
    private void UpdateDescription()
    {
        if (shownCard is not var (card, level, isBooster)) words.SetText("Booster|Choose", rules.slots);
        else words.SetValue($"{card.GetTitle(level)}: {card.GetSkill(level)!.Describe()} {(isBooster ? DescribeStore(card.clientId) : "")}");
    }

    /// <summary>
    /// Describes the player's copies of a booster: their number, except for a daily booster, and the reason if battles don't use them up.
    /// </summary>
    private string DescribeStore(int card)
    {
        var (count, most) = (CountOwned(card), ServerTables.instance.boosters.data.commonBoosterQuantityLimit);
        var store = most > 0 && !SocialUtils.player.dailyBoosters.IsDailyBooster(card) ? Localization.Get("Booster|Store", count, most) : "";
        return $"{store} {DescribeFate(card)}";
    }

    /// <summary>Returns why battles don't use the card up, and for how long; empty if they do.</summary>
    private static string DescribeFate(int card)
    {
        var player = SocialUtils.player;
        var (text, seconds) = player.dailyBoosters.IsDailyBooster(card) ? ("Booster|Today", player.dailyBoosters.secondsRemaining)
            : ("Booster|Fresh", player.immunityBoosters.GetImmunitySeconds(card));
        return seconds > 0 ? Localization.Get(text, TimeText.Write(seconds)) : "";
    }

    private static List<int> ReadTaken() => [.. SocialUtils.player.binDataRaw.GetString(TakenKey).Split(',')
        .Select(number => int.TryParse(number, out var card) ? card : 0).Where(card => card > 0).Distinct()];

    private static PanelComponent MakeTray() => new(PanelKind.Wood) { layout = new CardsLayout(Theme.gap), padding = (12, 12, 12, 19) };

    private int CountOwned(int card) => Array.Find(owned, booster => booster.skillId == card)?.count ?? 0;

    private void Press(BoosterItemComponent item, int card)
    {
        Describe(item);
        if (taken.Remove(card)) SetInfo(rules, owned);
        else if (CountOwned(card) == 0 && rules.price != null)
            WindowSystem.Show<MissingBoosterScreen>(screen => screen.OnParametersPass(rules, card, () => TakeBaked(card)));
        else if (CountOwned(card) == 0) Tips.Explain(item, "Booster|Missing", rules.points);
        else if (taken.Count == rules.slots) Tips.Explain(item, "Booster|Full");
        else
        {
            taken.Add(card);
            SetInfo(rules, owned);
            slots[taken.Count - 1].motion.Hop();
        }
    }

    private void TakeBaked(int card)
    {
        baked = card;
        SetInfo(rules, owned);
    }

    private void PutBack(int slot)
    {
        if (slot >= taken.Count) return;
        Describe(slots[slot]);
        taken.RemoveAt(slot);
        SetInfo(rules, owned);
    }
}
