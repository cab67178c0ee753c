using VL2.Database;
using VL2.Database.Managers;
using VL2.Gameplay;
using VL2.Gameplay.Modules;
using VL2.Managers.Multiplayer;

namespace Maps.Tests;

/// <summary>All cards and talents of the game, in decks that no player would choose, so that the matches of the tests cast every skill.</summary>
public static class TestDecks
{
    private const string Plus = " + ";

    public static TheoryData<string> all
    {
        get
        {
            DatabaseManager.LoadIfNeeded();
            string[] talents = [.. DatabaseManager.GetFiltered<HeroTalentSkillHeader>().Select(talent => talent.name)];
            string[][] cards = [.. DatabaseManager.GetFiltered<HeroEquipSkillHeader>().Select(card => card.name).Chunk(SkillsModule.TalentSlot)];
            return [.. Enumerable.Range(0, int.Max(talents.Length, cards.Length))
                .Select(i => string.Join(Plus, cards[i % cards.Length].Append(talents[i % talents.Length])))];
        }
    }

    /// <summary>Chooses the hero with the deck's talent, and the deck's cards.</summary>
    public static Matching.HeroChoice Choose(string deck)
    {
        var names = deck.Split(Plus);
        var talent = DatabaseManager.GetFilteredFirst<HeroTalentSkillHeader>(found => found.name == names[^1])!;
        return new()
        {
            clientId = DatabaseManager.GetFilteredFirst<HeroInfo>(hero => hero.talentSkills?.Any(own => own.skill == talent) == true)!.clientId,
            skills = [.. names.SkipLast(1)
                .Select(name =>
                    new Matching.SkillChoice(DatabaseManager.GetFilteredFirst<HeroEquipSkillHeader>(card => card.name == name)!.clientId, 1))],
            talent = new(talent.clientId, 1),
        };
    }

    /// <summary>The skills that haven't been cast yet. Some skills prevent others from being cast, and some often have no effect.</summary>
    public static IEnumerable<string> FindUnused(Battle battle)
        => battle.players.players.SelectMany(player => player.heroInfo!.skills!).OfType<SlotSkillInfo>().Select(FindCard)
            .Except(battle.skills.history.all.Select(used => FindCard(battle.skills.GetItem(used.item).skillInfo!)));

    /// <summary>The name of a card without its level, since players can have it at different levels, and a talent grows during a match.</summary>
    private static string FindCard(SlotSkillInfo skill) => skill.name.Split('.')[0];
}
