using Server.Battles.Matchmaking;
using Server.People;
using Server.Tests.Battles.Played;
using VL2.Database;
using VL2.ServerApi;
using static VL2.ServerApi.ProfileResponseTO;

namespace Server.Tests.People;

public sealed class WardrobeTests
{
    private const int Hero = 1, Other = 2;

    private readonly PlayerSimulation simulation = new();

    /// <summary>Each kind of look, with a way to give it to a player, and the field that shows it on a hero.</summary>
    public static TheoryData<Call, Action<Person>, Func<HeroClientTO, int>> kinds => new()
    {
        { Calls.Heroes.SetSkin, person => person.wardrobe.heroes.Add(Hero, new() { owned = [Other] }), hero => hero.skinHeroIndex },
        { Calls.Heroes.SetUnitSkin, person => person.wardrobe.units.Add(FindPeople(), new() { owned = [Other] }), hero => hero.skinUnitIndex },
        { Calls.Heroes.SetBuildingSkin, person => person.wardrobe.buildings.Add(FindPeople(), new() { owned = [Other] }),
            hero => hero.skinBuildingIndex },
    };

    [Theory]
    [MemberData(nameof(kinds))]
    public void OnlyOwnedSkinsAreWornAndShownEverywhere(Call call, Action<Person> give, Func<HeroClientTO, int> read)
    {
        var wish = new SetSkinTO { heroId = Hero, skinIndex = Other };
        Assert.Equal(ErrorCode.NOT_AVAILABLE, simulation.player.Fail(call, wish));
        simulation.Change(give);
        simulation.player.Do(call, wish);
        var visitor = new Player(simulation.player.server);
        var match
            = simulation.player.server.matches.ReadSeeker(simulation.player.id, new() { heroClientId = Hero, exact = RulesHash.Current })!.user.hero;
        HeroClientTO[] seen
            = [simulation.profile.heroes![0], visitor.Call(Calls.Profile.GetOtherPlayer, new IdTO { id = simulation.player.id }).heroes![0],
            new() { skinHeroIndex = match.skinHeroIndex, skinUnitIndex = match.skinUnitIndex, skinBuildingIndex = match.skinBuildingIndex }];
        Assert.All(seen, hero => Assert.Equal(Other, read(hero)));
        simulation.player.Do(call, new SetSkinTO { heroId = Hero });
        Assert.Equal(0, read(simulation.profile.heroes![0]));
    }

    /// <summary>Players who have missed a season can buy its look from the first day of the next one.</summary>
    [Fact]
    public void ThePassBringsTheLookOfItsSeasonAndTheShopSellsItLater()
    {
        var (level, days) = (simulation.economy.seasonPass.levels.Length - 1, simulation.economy.seasonPass.seasonDays);
        var season = simulation.profile.challenges!.items!.First(pass => pass.id == ChallengesTO.BattlePass).seasonId;
        var skinDefinition = SkinDefinition.GetAll(SeededMatch.records).Single(skinDefinition => skinDefinition.season == season);
        simulation.Change(person =>
        {
            if (person.FindHero(skinDefinition.owner) == null) person.heroes.Add(new() { clientId = skinDefinition.owner });
            (person.season.hasPass, person.season.passPoints) = (true, (level + 1) * simulation.economy.seasonPass.levelPoints);
        });
        Assert.DoesNotContain(simulation.GetProducts(MarketSection.Skins), IsThis);
        simulation.Do(context => Assert.True(IsSame(RewardRoad.OfSeason(context).Take(level, withPass: true).slots!.Single())));
        simulation.PassDays(days);
        Assert.True(simulation.GetProducts(MarketSection.Skins).Single(IsThis).isSold); // already owned

        bool IsSame(CargoTO cargo) => cargo.skinHero is { } skin && (skin.heroId, skin.value) == (skinDefinition.owner, skinDefinition.index);
        bool IsThis(ProductTO product) => IsSame(product.content!.Single());
    }

    /// <summary>Golden buttons are for those who played then. All others see and wear the copy, also in matches.</summary>
    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void LaterPlayersGetACopyOfASeasonsLook(bool hasWon)
    {
        var copy = SkinDefinition.GetAll(SeededMatch.records).Single(skinDefinition => skinDefinition.substituteFor > 0);
        simulation.Change(person =>
        {
            if (person.FindHero(copy.owner) == null) person.heroes.Add(new() { clientId = copy.owner });
            if (hasWon) person.wardrobe.Add(copy with { index = copy.substituteFor });
        });
        Assert.DoesNotContain(copy.index, FindSold()); // the season isn't over yet
        simulation.PassDays(copy.season * simulation.economy.seasonPass.seasonDays);
        Assert.Equal((!hasWon, hasWon), (FindSold().Contains(copy.index), FindSold().Contains(copy.substituteFor)));
        simulation.Do(context => Assert.Equal(!hasWon, new Skin { id = copy.owner, look = copy.index }.HasUse(context, hero: null)));

        int[] FindSold() => [.. from product in simulation.GetProducts(MarketSection.Skins)
            let skin = product.content!.Single().skinHero
            where skin?.heroId == copy.owner
            select skin.value];
    }

    /// <summary>Eight pieces can't be worn yet, and pieces after the ninth are paid in gold.</summary>
    [Fact]
    public void NineSkinPiecesUnlockAUniformForTheWholeRace()
    {
        var peopleCount = FindPeople();
        simulation.Do(context => context.Grant([new SkinPieces { raceId = peopleCount, skinIndex = 1, count = 8 }]));
        Assert.DoesNotContain(1, simulation.profile.heroes![0].availableSkinUnitIndexes!);
        Assert.Equal(8, Assert.Single(simulation.profile.skinRaceUnitParts!).parts);
        var gold = simulation[Currency.Gold];
        simulation.Do(context => context.Grant([new SkinPieces { raceId = peopleCount, skinIndex = 1, count = 3 }]));
        simulation.Change(person => person.heroes.Add(new() { clientId = 8 })); // a hero of the same people
        Assert.All(simulation.profile.heroes!.Where(hero => hero.clientId is Hero or 8), hero => Assert.Contains(1, hero.availableSkinUnitIndexes!));
        Assert.Empty(simulation.profile.skinRaceUnitParts!);
        Assert.True(simulation[Currency.Gold] > gold);
    }

    /// <summary>Pieces without a given people go to the leader's soldiers first, and never to two peoples at once.</summary>
    [Fact]
    public void SkinPiecesCompleteOneUniformAtATime()
    {
        Assert.Equal(FindPeople(), Find(count: 1));
        Assert.Equal(FindPeople(), Find(SkinPieces.All - 2));
        simulation.Do(context => context.Grant([new SkinPieces()]));
        Assert.Equal([0, 1], simulation.profile.heroes![0].availableSkinUnitIndexes!);
        Assert.NotEqual(FindPeople(), Find(count: 1));

        int Find(int count)
        {
            simulation.Do(context => context.Grant([new SkinPieces { count = count }]));
            return Assert.Single(simulation.profile.skinRaceUnitParts!).raceId;
        }
    }

    private static int FindPeople() => SeededMatch.records.FindHero(Hero)!.race!.clientId;
}
