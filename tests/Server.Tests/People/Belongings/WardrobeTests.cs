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

    private readonly Life life = new();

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
    public void HeroesWearWhatSomebodyHasAndEverybodySeesIt(Call call, Action<Person> give, Func<HeroClientTO, int> read)
    {
        var wish = new SetSkinTO { heroId = Hero, skinIndex = Other };
        Assert.Equal(ErrorCode.NOT_AVAILABLE, life.player.Fail(call, wish));
        life.Change(give);
        life.player.Do(call, wish);
        var visitor = new Player(life.player.server);
        var match = life.player.server.matches.ReadSeeker(life.player.id, new() { heroClientId = Hero, exact = RulesHash.Current })!.user.hero;
        HeroClientTO[] seen = [life.profile.heroes![0], visitor.Call(Calls.Profile.GetOther, new IdTO { id = life.player.id }).heroes![0],
            new() { skinHeroIndex = match.skinHeroIndex, skinUnitIndex = match.skinUnitIndex, skinBuildingIndex = match.skinBuildingIndex }];
        Assert.All(seen, hero => Assert.Equal(Other, read(hero)));
        life.player.Do(call, new SetSkinTO { heroId = Hero });
        Assert.Equal(0, read(life.profile.heroes![0]));
    }

    /// <summary>Players who have missed a season can buy its look from the first day of the next one.</summary>
    [Fact]
    public void ThePassBringsTheLookOfItsSeasonAndTheShopSellsItLater()
    {
        var (level, days) = (life.economy.seasonPass.levels.Length - 1, life.economy.seasonPass.seasonDays);
        var season = life.profile.challenges!.items!.First(pass => pass.id == ChallengesTO.BattlePass).seasonId;
        var look = Look.GetAll(SeededMatch.records).Single(look => look.season == season);
        life.Change(person =>
        {
            if (person.FindHero(look.owner) == null) person.heroes.Add(new() { clientId = look.owner });
            (person.season.hasPass, person.season.passPoints) = (true, (level + 1) * life.economy.seasonPass.levelPoints);
        });
        Assert.DoesNotContain(life.GetProducts(MarketSection.Skins), IsThis);
        life.Do(context => Assert.True(IsSame(RewardRoad.OfSeason(context).Take(level, withPass: true).slots!.Single())));
        life.PassDays(days);
        Assert.True(life.GetProducts(MarketSection.Skins).Single(IsThis).isSold); // already owned

        bool IsSame(CargoTO cargo) => cargo.skinHero is { } skin && (skin.heroId, skin.value) == (look.owner, look.index);
        bool IsThis(ProductTO product) => IsSame(product.content!.Single());
    }

    /// <summary>Golden buttons are for those who played then. All others see and wear the copy, also in matches.</summary>
    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void LaterPlayersGetACopyOfASeasonsLook(bool hasWon)
    {
        var copy = Look.GetAll(SeededMatch.records).Single(look => look.substituteFor > 0);
        life.Change(person =>
        {
            if (person.FindHero(copy.owner) == null) person.heroes.Add(new() { clientId = copy.owner });
            if (hasWon) person.wardrobe.Add(copy with { index = copy.substituteFor });
        });
        Assert.DoesNotContain(copy.index, FindSold()); // the season isn't over yet
        life.PassDays(copy.season * life.economy.seasonPass.seasonDays);
        Assert.Equal((!hasWon, hasWon), (FindSold().Contains(copy.index), FindSold().Contains(copy.substituteFor)));
        life.Do(context => Assert.Equal(!hasWon, new Skin { id = copy.owner, look = copy.index }.HasUse(context, hero: null)));

        int[] FindSold() => [.. from product in life.GetProducts(MarketSection.Skins)
            let skin = product.content!.Single().skinHero
            where skin?.heroId == copy.owner
            select skin.value];
    }

    /// <summary>Eight pieces can't be worn yet, and pieces after the ninth are paid in gold.</summary>
    [Fact]
    public void NinePiecesMakeAUniformForAllHeroesOfThePeople()
    {
        var people = FindPeople();
        life.Do(context => context.Grant([new SkinPieces { raceId = people, skinIndex = 1, count = 8 }]));
        Assert.DoesNotContain(1, life.profile.heroes![0].availableSkinUnitIndexes!);
        Assert.Equal(8, Assert.Single(life.profile.skinRaceUnitParts!).parts);
        var gold = life[Currency.Gold];
        life.Do(context => context.Grant([new SkinPieces { raceId = people, skinIndex = 1, count = 3 }]));
        life.Change(person => person.heroes.Add(new() { clientId = 8 })); // a hero of the same people
        Assert.All(life.profile.heroes!.Where(hero => hero.clientId is Hero or 8), hero => Assert.Contains(1, hero.availableSkinUnitIndexes!));
        Assert.Empty(life.profile.skinRaceUnitParts!);
        Assert.True(life[Currency.Gold] > gold);
    }

    /// <summary>Pieces without a given people go to the leader's soldiers first, and never to two peoples at once.</summary>
    [Fact]
    public void PiecesMakeOneUniformAfterTheOther()
    {
        Assert.Equal(FindPeople(), Find(count: 1));
        Assert.Equal(FindPeople(), Find(SkinPieces.All - 2));
        life.Do(context => context.Grant([new SkinPieces()]));
        Assert.Equal([0, 1], life.profile.heroes![0].availableSkinUnitIndexes!);
        Assert.NotEqual(FindPeople(), Find(count: 1));

        int Find(int count)
        {
            life.Do(context => context.Grant([new SkinPieces { count = count }]));
            return Assert.Single(life.profile.skinRaceUnitParts!).raceId;
        }
    }

    private static int FindPeople() => SeededMatch.records.FindHero(Hero)!.race!.clientId;
}
