using Server.Battles.Meeting;
using Server.People;
using Server.Tests.Battles.Played;
using VL2.Database;
using VL2.ServerApi;
using static VL2.ServerApi.ProfileResponseTO;

namespace Server.Tests.People;

public sealed class WardrobeTests
{
    private const int Hero = 1, Look = 2;

    private readonly Life life = new();

    /// <summary>Each kind of look: who has it, and what is told of a hero who wears it.</summary>
    public static TheoryData<Call, Action<Person>, Func<HeroClientTO, int>> kinds => new()
    {
        { Calls.Heroes.SetSkin, person => person.wardrobe.heroes.Add(Hero, new() { owned = [Look] }), hero => hero.skinHeroIndex },
        { Calls.Heroes.SetUnitSkin, person => person.wardrobe.units.Add(FindPeople(), new() { owned = [Look] }), hero => hero.skinUnitIndex },
        { Calls.Heroes.SetBuildingSkin, person => person.wardrobe.buildings.Add(FindPeople(), new() { owned = [Look] }), hero => hero.skinBuildingIndex },
    };

    [Theory]
    [MemberData(nameof(kinds))]
    public void HeroesWearWhatSomebodyHasAndEverybodySeesIt(Call call, Action<Person> give, Func<HeroClientTO, int> read)
    {
        var wish = new SetSkinTO { heroId = Hero, skinIndex = Look };
        Assert.Equal(ErrorCode.NOT_AVAILABLE, life.player.Fail(call, wish));
        life.Change(give);
        life.player.Do(call, wish);
        var visitor = new Player(life.player.server);
        var match = life.player.server.matches.Describe(life.player.id, new() { heroClientId = Hero, exact = RulesMark.Current })!.user.hero;
        HeroClientTO[] seen = [life.profile.heroes![0], visitor.Call(Calls.Profile.GetOther, new IdTO { id = life.player.id }).heroes![0],
            new() { skinHeroIndex = match.skinHeroIndex, skinUnitIndex = match.skinUnitIndex, skinBuildingIndex = match.skinBuildingIndex }];
        Assert.All(seen, hero => Assert.Equal(Look, read(hero)));
        life.player.Do(call, new SetSkinTO { heroId = Hero });
        Assert.Equal(0, read(life.profile.heroes![0]));
    }

    private static int FindPeople() => SeededMatch.records.FindHero(Hero)!.race!.clientId;
}
