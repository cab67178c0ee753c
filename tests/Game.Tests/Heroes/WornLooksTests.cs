using Game.Tests.Online;
using VL2.Database;
using VL2.Database.Managers;
using VL2.Gameplay;
using VL2.Gameplay.Scripts;
using VL2.Gameplay.Summary;
using VL2.Heroes;
using VL2.Online;
using VL2.Profiles;
using VL2.ServerApi;
using VL2.Views;

namespace Game.Tests.Heroes;

public sealed class WornLooksTests : NewcomerTest
{
    private const int PeopleLook = 1;

    public static TheoryData<int> heroes => [.. Enumerable.Range(1, 8)];

    /// <summary>Tests each look of a hero, together with the alternative soldiers and houses of all peoples.</summary>
    [Theory]
    [MemberData(nameof(heroes))]
    public void EachLookIsVisibleInMenusBattlesResultsAndReplays(int heroId)
    {
        var hero = HeroesManager.GetInfo(heroId)!;
        server.Change(player.serverUserId, person =>
        {
            if (person.FindHero(heroId) == null) person.heroes.Add(new() { clientId = heroId });
            person.wardrobe.heroes[heroId] = new() { owned = [.. hero.skin!.items!.Select(item => item.skinIndex)] };
            foreach (var race in DatabaseManager.GetFiltered<RaceInfo>())
                person.wardrobe.units[race.clientId] = person.wardrobe.buildings[race.clientId]
                    = new() { owned = [PeopleLook], worn = PeopleLook };
        });
        Assert.Equal(3, hero.skin!.items!.Count(item => item.substituteFor == 0));
        foreach (var item in hero.skin.items!)
        {
            player.SetSkinHeroIndex(heroId, item.skinIndex);
            driver.Run(0.2f);
            var look = item.skin!;
            Assert.Same(look, hero.GetLook());
            Assert.Same(look, Visit(player.serverUserId).GetHeroItem(heroId)!.skin);
            var battle = Fight(hero);
            AssertSeen(look, battle);
            Assert.Same(look, LocalMatchSummary.Describe(battle, new(battle)).me!.GetLook());
            var replay = JSON.Deserialize<ReplayData>(JSON.Serialize(ReplayData.Of(battle)))!;
            AssertSeen(look, Load(MatchFactory.Create(replay)));
        }
    }

    /// <summary>Two looks have the same number, but one of them is only for the soldiers of a single hero.</summary>
    [Fact]
    public void UnitSkinCanBelongToSingleHero()
    {
        var heroes = DatabaseManager.GetFiltered<HeroInfo>().GroupBy(hero => hero.race).First(group => group.Count() > 1).ToArray();
        var race = DataAsset.Instantiate(heroes[0].race!);
        var (own, others) = (new SkinInfo(), new SkinInfo());
        race.skinsInfo = new()
        {
            items =
            [
                new() { skinIndex = 1, heroId = heroes[1].clientId, header = new() { data = own } },
                new() { skinIndex = 1, header = new() { data = others } },
            ],
        };
        Assert.Same(others, race.GetSoldiers(new() { clientId = heroes[0].clientId, skinUnitIndex = 1 }));
        Assert.Same(own, race.GetSoldiers(new() { clientId = heroes[1].clientId, skinUnitIndex = 1 }));
    }

    /// <summary>The player's profile as other players load it.</summary>
    private UserProfile Visit(long userId)
    {
        var profile = new UserProfile();
        NetworkManager.LoadUserInfo(userId, response => profile.SetInfo(response.data!));
        driver.Run(0.2f);
        return profile;
    }

    private static Battle Fight(HeroInfo hero)
    {
        var map = DatabaseManager.GetFilteredFirst<MapHeader>(map => map.name == "maps/two-fords")!;
        var parameters = new OfflineMatchDeck(hero).ToParameters(map);
        return Load(MatchFactory.Create(map, LocalPlayerSeat.Take(map, 1, parameters, new() { id = LocalPlayerIds.UserId }, seat: 0), parameters));
    }

    private static Battle Load(BattleSetup setup)
    {
        var battle = new Battle(setup, new());
        battle.Load();
        return battle;
    }

    private static void AssertSeen(SkinHeroInfo look, Battle battle)
    {
        var person = battle.players.players[0];
        var (soldiers, house) = (person.race.skinsInfo!.items!.Single(), person.race.buildings![0]);
        Assert.Same(look, person.GetLook());
        Assert.Same(soldiers.header!.data!.unit, person.GetSoldier());
        Assert.Equal(house.parameters!.skinsInfo!.items![0].header!.data!.viewResource, person.GetPicture(house));
        Assert.NotSame(person.race.unit, person.GetSoldier());
    }
}
