using VL2.Database;
using VL2.Gameplay.Modules;
using VL2.Profiles;

namespace VL2.Heroes;

/// <summary>What people at this machine take along with a hero: a card in each slot, and a talent in the last one.</summary>
public abstract class Deck(HeroInfo hero)
{
    public const int TalentSlot = SkillsModule.TalentSlot, Slots = TalentSlot + 1;

    public HeroInfo hero { get; } = hero;

    public virtual bool canChange => true;

    /// <summary>Whether anything from this slot comes along yet.</summary>
    public virtual bool IsOpen(int slot) => true;

    /// <summary>The card in a slot; null if nothing lies there.</summary>
    public abstract DeckCard? this[int slot] { get; }

    /// <summary>All that the player can choose for a slot: what fits there, but for the cards that lie in other slots.</summary>
    public DeckCard[] FindChoices(int slot)
    {
        if (slot == TalentSlot) return FindFitting(slot);
        DeckCard?[] others = [.. Enumerable.Range(0, TalentSlot).Where(other => other != slot).Select(other => this[other])];
        return Array.FindAll(FindFitting(slot), card => !others.Contains(card));
    }

    /// <summary>All that the player can choose for any slot. Talents are chosen apart.</summary>
    public DeckCard[] FindAllChoices() => [.. Enumerable.Range(0, TalentSlot).SelectMany(FindChoices).Distinct()];

    /// <summary>The slot of one of these cards: the one in which it lies, or else the last one that it fits.</summary>
    public int FindSlot(DeckCard card) => Enumerable.Range(0, TalentSlot).Last(slot => FindChoices(slot).Contains(card));

    public virtual CardState GetState(DeckCard card) => default;

    /// <summary>What the hero makes of a card; null where all cards are as they are.</summary>
    public virtual OwnSkill? FindOwn(DeckCard card) => null;

    /// <summary>Remembers that the player has looked at a card.</summary>
    public virtual void See(DeckCard card) { }

    /// <summary>Puts a card into a slot, in place of what lies there. It is there at once.</summary>
    public abstract void Put(DeckCard card, int slot);

    /// <summary>All that could lie in a slot. Which cards fit follows from the talent.</summary>
    protected DeckCard[] FindFitting(int slot) => slot == TalentSlot
        ? [.. (hero.talentSkills ?? []).Select(own => DeckCard.Of(own.skill)).OfType<DeckCard>()]
        : [.. SkillsManager.GetAllSkills(GetTalent().GetSlotType(slot)).Select(DeckCard.Of).OfType<DeckCard>()];

    private HeroTalentSkillHeader? GetTalent() => this[TalentSlot] is { } chosen ? SkillsManager.GetTalent(chosen.clientId) : null;
}
