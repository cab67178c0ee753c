/*
 * Checks whether a hero is complete and playable. Check tests the basic values first, then the
 * start cards, the hero's own piece of gear and its place in the bag. Its overload does the same
 * for each deck of the computer. Start cards and decks share FitSlots, so one rule decides which
 * card may lie in which slot.
 */
using VL2.Database;
using VL2.Gameplay.Modules;

namespace VL2.Content.Rules;

internal sealed class HeroValidator : RecordValidator<HeroInfo>
{
    /// <summary>The maximum energy of every hero without learned skills. The displayed costs of skills are based on it.</summary>
    private const int SkillEnergy = 500;

    /// <summary>
    /// The number of bag columns that are open from the start. The hero's own piece of gear must lie there, because locked cells can't contain gear.
    /// </summary>
    private const int FirstColumns = 3;

    protected override void Check(HeroInfo hero)
    {
        ExpectTitleAndIcon(hero);
        Expect(hero.clientId > 0, "clientId", "A hero needs a number above 0, to which other records refer");
        Expect(hero.race is not null, "race", "A hero needs a race");
        Expect(hero.skin?.defaultSkin is not null, "skin", "A hero needs a look");
        Expect(hero.maxSkillEnergy == SkillEnergy, "maxSkillEnergy", $"All heroes have {SkillEnergy}");
        Expect(hero.energyPerUnit > 0, "energyPerUnit", "A hero without energy never casts a skill");
        Expect(hero.passiveEnergyPerSecond > 0, "passiveEnergyPerSecond", "A hero without energy never casts a skill");
        // The type of a slot can depend on the talent, so the cards have to fit with each one. A
        // missing list of talents gives null, which fails as well.
        Expect(hero.talentSkills?.All(own => FitSlots(hero.startSkills, own.skill)) == true, "startSkills",
            "A hero needs a start card for each slot, in the order of the slots, with each of the talents");
        Expect(hero.keepsake?.item is { } own && own.IsFor(hero.clientId) && own.weight == 0, "keepsake",
            "A hero needs a piece of gear of their own, with a weight of 0");
        // Places the gear in the bag of a hero who has nothing else, so only the piece that comes
        // with the hero can take up cells.
        var cells = GearCatalog.none.Place(hero, [], []).SelectMany(item => item.cells);
        Expect(cells.All(cell => HeroInventoryGrid.IsInside(cell) && cell.column < FirstColumns),
            "keepsake", $"It must fit into the first {FirstColumns} columns of the bag");
        for (var i = 0; i < hero.decks.Length; i++) Check(hero, hero.decks[i], $"decks.{i}");
    }

    /// <summary>
    /// Unlike the start cards, a deck has a fixed talent, so it only has to fit with that one.
    /// </summary>
    private void Check(HeroInfo hero, AIDeck deck, string field)
    {
        Expect(hero.talentSkills?.Any(own => own.skill == deck.talent) == true, field, "The hero doesn't have this talent");
        Expect(FitSlots(deck.cards, deck.talent), field, "A deck needs a card for each slot, in the order of the slots");
    }

    /// <summary>
    /// The talent's slot comes after those of the cards, so its index is also their number. Slots
    /// are bit flags: a card that allows 1 and 2 has 3, and fits a slot of type 2, as 3 &amp; 2
    /// isn't 0.
    /// </summary>
    private static bool FitSlots(HeroEquipSkillHeader[] cards, HeroTalentSkillHeader? talent)
        => cards.Length == SkillsModule.TalentSlot && cards.Index().All(card => (card.Item.allowedSlot & talent.GetSlotType(card.Index)) != 0);
}
