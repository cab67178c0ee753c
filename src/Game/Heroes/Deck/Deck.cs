using VL2.Database;
using VL2.Gameplay.Modules;
using VL2.Profiles;

namespace VL2.Heroes;

/// <summary>The deck of a hero: cards, and a talent in the last slot.</summary>
public abstract class Deck(HeroInfo hero)
{
    public const int TalentSlot = SkillsModule.TalentSlot, Slots = TalentSlot + 1;

    public HeroInfo hero { get; } = hero;

    public virtual bool canChange => true;

    /// <summary>Whether the slot is unlocked.</summary>
    public virtual bool IsOpen(int slot) => true;

    /// <summary>The card in a slot; null if it is empty.</summary>
    public abstract DeckCard? this[int slot] { get; }

    /// <summary>The cards that fit into a slot, without those in other slots.</summary>
    public DeckCard[] FindChoices(int slot)
    {
        if (slot == TalentSlot) return FindFitting(slot);
        DeckCard?[] others = [.. Enumerable.Range(0, TalentSlot).Where(other => other != slot).Select(other => this[other])];
        return Array.FindAll(FindFitting(slot), card => !others.Contains(card));
    }

    /// <summary>The cards that can be chosen for at least one slot, without talents.</summary>
    public DeckCard[] FindAllChoices() => [.. Enumerable.Range(0, TalentSlot).SelectMany(FindChoices).Distinct()];

    /// <summary>The slot for a card: the one that contains it, otherwise the last one into which it fits.</summary>
    public int FindSlot(DeckCard card) => Enumerable.Range(0, TalentSlot).Last(slot => FindChoices(slot).Contains(card));

    public virtual CardState GetState(DeckCard card) => default;

    /// <summary>The card's skill with the hero's improvements; null if improvements don't apply.</summary>
    public virtual ImprovedSkill? FindImproved(DeckCard card) => null;

    /// <summary>Marks a card as seen.</summary>
    public virtual void See(DeckCard card) { }

    /// <summary>Replaces the card in a slot. The change is visible immediately.</summary>
    public abstract void Put(DeckCard card, int slot);

    /// <summary>All cards that fit into a slot. A talent can change which ones fit.</summary>
    protected DeckCard[] FindFitting(int slot) => slot == TalentSlot
        ? [.. (hero.talentSkills ?? []).Select(own => DeckCard.Of(own.skill)).OfType<DeckCard>()]
        : [.. SkillsManager.GetAllSkills(GetTalent().GetSlotType(slot)).Select(DeckCard.Of).OfType<DeckCard>()];

    private HeroTalentSkillHeader? GetTalent() => this[TalentSlot] is { } chosen ? SkillsManager.GetTalent(chosen.clientId) : null;
}
