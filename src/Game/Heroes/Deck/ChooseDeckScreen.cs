using KX.Content;
using Stage.Drawing;
using Stage.Input;
using Stage.Windows;
using VL2.Profiles;
using VL2.Rewards;

namespace VL2.Heroes;

/// <summary>The deck of a hero: a card in each of four slots, and one of two talents.</summary>
public sealed class ChooseDeckScreen : HeroScreen
{
    private readonly ResourcesPanelModule counters = new(ResourceType.Gold, ResourceType.Runes);
    private bool isFree;
    private int slot;

    /// <summary>The id of the card that the player wants to see; 0 for none.</summary>
    private int wanted;

    /// <summary>The title doesn't mention talents until they are unlocked.</summary>
    private LocalizationKey title => isFree ? "Deck|FreeTitle" : UnlockedSlots.Has(Deck.TalentSlot) ? "Deck|Title" : "Resource|Card";

    /// <summary>Opens the deck of a hero who can use a card, preferably the leader's, and describes the card there.</summary>
    public static void Open(Pictures pictures, int card)
    {
        var ways = from hero in HeroSortOrder.GetAll().Where(HeroesManager.HasJoined).Prepend(HeroesManager.instance.leader)
                   let deck = new PlayerDeck(hero)
                   from slot in Enumerable.Range(0, Deck.Slots)
                   where deck.FindChoices(slot).Any(choice => choice.clientId == card && choice.rarity != null)
                   select (hero, slot);
        if (ways.FirstOrDefault() is not { hero: { } found, slot: var place }) return;
        WindowSystem.Show<ChooseDeckScreen>(screen =>
        {
            screen.OnParametersPass(pictures, found.clientId, place);
            screen.wanted = card;
        });
    }

    /// <param name="slot">The slot that is selected at first.</param>
    /// <param name="isFree">Whether to show the <see cref="OfflineMatchDeck"/>, for which all cards are available.</param>
    public void OnParametersPass(Pictures pictures, int heroId, int slot = 0, bool isFree = false)
    {
        (this.slot, this.isFree) = (slot, isFree);
        base.OnParametersPass(pictures, heroId);
    }

    public override WindowObject? GetNavigationDefault() => Get<ChooseDeckCardFilterItem>();

    public override bool OnKey(Key key, bool repeated) => !repeated && Get<ActionButtonsComponent>()!.OnKey(key);

    public override bool OnPadButton(PadButton button) => Get<ActionButtonsComponent>()!.OnPadButton(button) || base.OnPadButton(button);

    protected override void BuildLayout(UiBuilder ui) => BuildPage(ui, title, new ChooseDeckComponent(pictures, slot), counters);

    protected override void ArrangeParts()
    {
        counters.active = !isFree && hasRoomForCounters;
        base.ArrangeParts();
    }

    protected override bool IsOffered(ProfileHero hero) => isFree || base.IsOffered(hero);

    protected override void SetInfo(ProfileHero hero)
    {
        var choice = Get<ChooseDeckComponent>()!;
        choice.SetInfo(isFree ? new OfflineMatchDeck(hero.info!) : new PlayerDeck(hero.info!));
        if (DeckCard.Of(SkillsManager.GetSkill(wanted)) is { } card) choice.Show(card); // also if its slot isn't unlocked yet
        wanted = 0;
    }
}
