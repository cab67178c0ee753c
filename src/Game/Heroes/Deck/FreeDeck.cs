using VL2.Database;
using VL2.Managers.Multiplayer;
using VL2.Profiles;

namespace VL2.Heroes;

/// <summary>
/// The deck for matches on this machine. There every hero has every card and talent, at its first level, so the server needn't know of it: the
/// game remembers what was chosen.
/// </summary>
public sealed class FreeDeck(HeroInfo hero) : Deck(hero)
{
    private static BinDataRaw memory => SocialUtils.player.binDataRaw;

    /// <summary>The chosen card, or the hero's own as long as nothing was chosen.</summary>
    public override DeckCard? this[int slot]
        => memory.Get(GetKey(slot)) is > 0 and var chosen && Array.Find(FindFitting(slot), card => card.clientId == chosen) is { } card ? card
            : DeckCard.Of(hero.startSkills.ElementAtOrDefault(slot)) ?? FindFitting(slot).FirstOrDefault();

    public override void Put(DeckCard card, int slot) => memory.Set(GetKey(slot), card.clientId);

    /// <summary>The hero with this deck, as matches know it.</summary>
    public Matching.HeroChoice ToChoice() => new Matching.HeroChoice
    {
        clientId = hero.clientId,
        skills = [.. Enumerable.Range(0, TalentSlot).Select(slot => new Matching.SkillChoice(this[slot]?.clientId ?? 0, level: 1))],
        talent = new(this[TalentSlot]?.clientId ?? 0, level: 1),
    }.Dress();

    /// <summary>The setup of a match on this machine in which the hero leads with this deck.</summary>
    public Matching.Parameters ToParameters(MapHeader map)
    {
        var choice = ToChoice();
        return new()
        {
            emulator = true, withoutGameplayTimeout = true, mapId = map.mapId,
            heroClientId = choice.clientId, heroSkills = choice.skills, heroTalent = choice.talent,
            heroSkinHeroIndex = choice.skinHeroIndex, heroSkinUnitIndex = choice.skinUnitIndex, heroSkinBuildingIndex = choice.skinBuildingIndex,
            heroPeoples = choice.peoples,
        };
    }

    private string GetKey(int slot) => $"Matches.Deck.{hero.clientId}.{slot}";
}
