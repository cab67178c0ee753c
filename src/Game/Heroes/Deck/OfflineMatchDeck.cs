using VL2.Database;
using VL2.Managers.Multiplayer;
using VL2.Profiles;

namespace VL2.Heroes;

/// <summary>The deck for matches in which all cards and talents can be used at their first level. It is saved in the player's profile.</summary>
public sealed class OfflineMatchDeck(HeroInfo hero) : Deck(hero)
{
    private static BinDataRaw memory => SocialUtils.player.binDataRaw;

    /// <summary>The card that the player has chosen for the slot; by default the hero's own card.</summary>
    public override DeckCard? this[int slot]
        => memory.Get(GetKey(slot)) is > 0 and var chosen && Array.Find(FindFitting(slot), card => card.clientId == chosen) is { } card ? card
            : DeckCard.Of(hero.startSkills.ElementAtOrDefault(slot)) ?? FindFitting(slot).FirstOrDefault();

    public override void Put(DeckCard card, int slot) => memory.Set(GetKey(slot), card.clientId);

    /// <summary>Returns the hero and this deck in the form that a match needs.</summary>
    public Matching.HeroChoice ToChoice() => new Matching.HeroChoice
    {
        clientId = hero.clientId,
        skills = [.. Enumerable.Range(0, TalentSlot).Select(slot => new Matching.SkillChoice(this[slot]?.clientId ?? 0, level: 1))],
        talent = new(this[TalentSlot]?.clientId ?? 0, level: 1),
    }.AddPlayerSkins();

    /// <summary>The parameters of an offline match with this hero and deck.</summary>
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
