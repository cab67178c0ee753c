using Server.Economy;
using Server.People;
using VL2.Database;
using VL2.Managers.Multiplayer;

namespace Server.Battles.Matchmaking;

/// <summary>
/// Chooses computer players for the free seats of a match. They look like people, and get heroes whom nobody else has, if possible.
/// </summary>
internal sealed class ComputerPlayers(MatchRecords records, EconomyData economy, Random chance)
{
    /// <summary>The hero level at which computer players own all looks. At half this level, they own about half of them.</summary>
    private const int LevelOfAllLooks = 25;

    private readonly Opponents opponents = economy.matches.opponents;
    private readonly TypicalProgression typical = new(records, economy);

    /// <summary>All looks except those of season passes, since nobody should see these before their season.</summary>
    private readonly SkinDefinition[] looks = [.. SkinDefinition.GetAll(records).Where(skin => skin.season == 0)];

    /// <summary>Computer players for a person who meets no other people. Their strength depends on the person's ratings.</summary>
    public Queue<Matching.UserInfo> ChooseFor(MatchSeeker person, int count)
        => Choose([person.user], count, opponents.GetHeroLevel(person.heroRating), opponents.GetCardLevel(person.rating), [person.justSeen]);

    /// <summary>Computer players for a match between people. Their heroes have the lowest level among the people's heroes.</summary>
    /// <param name="previousMatches">What the people have seen in their last matches. Other names and heroes are preferred.</param>
    /// <param name="bannedHeroes">Heroes that are used only if there are no others left.</param>
    public Queue<Matching.UserInfo> ChooseFor(Matching.UserInfo[] people, int count, PreviousMatch[] previousMatches, int[]? bannedHeroes = null)
        => Choose(people, count, people.Min(person => person.hero.level), economy.heroes.strength.lowestCardLevel, previousMatches, bannedHeroes);

    /// <summary>Gives a computer player or a guest the cards, skills and gear for a match with these people.</summary>
    public Matching.UserInfo Equip(Matching.UserInfo player, Matching.UserInfo[] people)
        => Give(player, records.FindHero(player.hero.clientId) ?? records.FindHero(1)!, people.Min(person => person.hero.level),
            economy.heroes.strength.lowestCardLevel);

    /// <param name="people">The players who are already in the match. Their names aren't used again, and their heroes only if necessary.</param>
    private Queue<Matching.UserInfo> Choose(Matching.UserInfo[] people, int count, int level, int cardLevel, PreviousMatch[] previousMatches,
        int[]? bannedHeroes = null)
    {
        var names = opponents.names.Except(people.Select(person => person.name)).ToArray();
        var heroes = records.Get<HeroInfo>(hero => hero.clientId > 0).DistinctBy(hero => hero.clientId).ToArray();
        chance.Shuffle(names);
        chance.Shuffle(heroes);
        names = [.. names.OrderBy(name => Array.Exists(previousMatches, previous => previous.names.Contains(name)))];
        heroes = [.. heroes.OrderBy(hero => bannedHeroes?.Contains(hero.clientId) == true)
            .ThenBy(hero => Array.Exists(people, person => person.hero.clientId == hero.clientId))
            .ThenBy(hero => Array.Exists(previousMatches, previous => previous.heroes.Contains(hero.clientId)))];
        return new(Enumerable.Range(0, count).Select(i => Give(
            new() { id = -1 - i, name = names[i], avatarIndex = heroes[i].clientId, leagueId = people[0].leagueId }, heroes[i], level, cardLevel)));
    }

    private Matching.UserInfo Give(Matching.UserInfo player, HeroInfo hero, int level, int cardLevel)
        => typical.Give(player with { hero = Dress(Equip(hero, level, cardLevel)) });

    private Matching.HeroChoice Dress(Matching.HeroChoice hero)
    {
        var wardrobe = new Wardrobe();
        foreach (var skin in looks)
            if (chance.Next(LevelOfAllLooks) < hero.level) wardrobe.Put(skin);
        return wardrobe.Dress(records, hero);
    }

    private Matching.HeroChoice Equip(HeroInfo hero, int level, int cardLevel)
    {
        var choice = new Matching.HeroChoice { clientId = hero.clientId, level = level };
        if (hero.decks.Length > 0) hero.decks[chance.Next(hero.decks.Length)].Equip(choice, cardLevel);
        return choice;
    }
}
