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

    /// <summary>None that the hero hasn't.</summary>
    public abstract DeckCard? this[int slot] { get; }

    /// <summary>All that could lie in a slot. The talent decides which cards fit.</summary>
    public DeckCard[] FindChoices(int slot) => slot == TalentSlot
        ? [.. (hero.talentSkills ?? []).Select(own => DeckCard.Of(own.skill)).OfType<DeckCard>()]
        : [.. SkillsManager.GetAllSkills(GetTalent().GetSlotType(slot)).Select(DeckCard.Of).OfType<DeckCard>()];

    public virtual CardState GetState(DeckCard card) => default;

    /// <summary>What the hero makes of a card; none where all are as they are.</summary>
    public virtual OwnSkill? FindOwn(DeckCard card) => null;

    /// <summary>The player looks at it.</summary>
    public virtual void See(DeckCard card) { }

    /// <summary>Lets something take the place of what lies in a slot. It lies there at once.</summary>
    public abstract void Put(DeckCard card, int slot);

    private HeroTalentSkillHeader? GetTalent() => this[TalentSlot] is { } chosen ? SkillsManager.GetTalent(chosen.clientId) : null;
}
