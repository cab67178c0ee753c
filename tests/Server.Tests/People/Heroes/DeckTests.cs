using Server.Battles.Matchmaking;
using Server.People;
using Server.Tests.Battles.Played;
using VL2.Database;
using VL2.Managers.Multiplayer;
using VL2.ServerApi;

namespace Server.Tests.People;

public sealed class DeckTests
{
    private const int Hero = 5;

    private readonly PlayerSimulation simulation = new();

    public DeckTests() => simulation.Change(person => person.heroes.Add(new OwnedHero { clientId = Hero }));

    public static TheoryData<Call, ModelTO, ErrorCode> mistakes => new()
    {
        { Calls.Skills.Equip, Equip(card: 2, slot: 2), ErrorCode.NOT_AVAILABLE },
        { Calls.Skills.Equip, Equip(card: 2, slot: 5), ErrorCode.NOT_FOUND },
        { Calls.Skills.Equip, Equip(card: 99, slot: 1), ErrorCode.NOT_FOUND },
        { Calls.Skills.Equip, Equip(card: 4, slot: 1), ErrorCode.NOT_FOUND },
        { Calls.Skills.ChooseTalent, new SelectHeroTalentTO { heroId = Hero, talentId = 2 }, ErrorCode.NOT_AVAILABLE },
        { Calls.Skills.ChooseTalent, new SelectHeroTalentTO { heroId = 8, talentId = 0 }, ErrorCode.NOT_FOUND },
    };

    /// <summary>Heroes lend their own cards until the player owns them, too.</summary>
    [Fact]
    public void HeroesLendTheirOwnCardsAtTheFirstLevel()
    {
        var own = Describe().skills!;
        Assert.DoesNotContain(own[1].clientId, simulation.profile.skills!.Select(card => card.clientId));
        simulation.player.Call(Calls.Skills.Equip, Equip(own[1].clientId, slot: 2));
        Assert.Equal([1, 1, 1, 1], own.Select(card => card.level));
        Assert.Equal(own, Describe().skills!);
        simulation.Change(person => person.cards.Add(new OwnedCard { clientId = own[1].clientId, level = 3 }));
        Assert.Equal(3, Describe().skills![1].level);
    }

    [Fact]
    public void EquippedCardAndTalentAreUsedInTheMatch()
    {
        var own = Describe().skills![0];
        Assert.NotEqual(0, own.clientId);
        simulation.player.Call(Calls.Skills.Equip, Equip(card: 2, slot: 1));
        simulation.player.Call(Calls.Skills.ChooseTalent, new SelectHeroTalentTO { heroId = Hero, talentId = 0 });
        var hero = Describe();
        Assert.Equal((new(2, 1), new(9, 1)), (hero.skills![0], hero.talent));
        simulation.player.Call(Calls.Skills.Unequip, new UnequipHeroSkillTO { heroId = Hero, slot = 1 });
        Assert.Equal(own, Describe().skills![0]);
    }

    /// <summary>After a change of the talent, or in a new version of the game, a slot may accept different cards.</summary>
    [Fact]
    public void HeroCardReplacesAnEquippedCardThatNoLongerFits()
    {
        var own = Describe().skills!;
        const int forFirstSlot = 2, gone = 999;
        simulation.Change(person =>
        {
            person.cards.Add(new OwnedCard { clientId = gone });
            person.FindHero(Hero)!.deck = [forFirstSlot, forFirstSlot, gone, 0];
        });
        Assert.Equal([new(forFirstSlot, 1), .. own[1..]], Describe().skills!);
        Assert.Equal([forFirstSlot, 0, 0, 0], simulation.profile.heroes!.First(hero => hero.clientId == Hero).skills!);
    }

    /// <summary>A card can fit into several slots, but is only in one of them.</summary>
    [Fact]
    public void ACardIsOnlyInOneSlot()
    {
        var card = SeededMatch.records.FindCard(2)!;
        var slots = card.allowedSlot;
        card.allowedSlot = SkillSlotType.Slot1 | SkillSlotType.Slot2;
        try
        {
            simulation.player.Call(Calls.Skills.Equip, Equip(card: 2, slot: 2));
            Assert.Equal(ErrorCode.NOT_AVAILABLE, simulation.player.Fail(Calls.Skills.Equip, Equip(card: 2, slot: 1)));
            simulation.player.Call(Calls.Skills.Unequip, new UnequipHeroSkillTO { heroId = Hero, slot = 2 });
            simulation.player.Call(Calls.Skills.Equip, Equip(card: 2, slot: 1));
            Assert.Single(Describe().skills!, skill => skill.clientId == 2);
        }
        finally
        {
            card.allowedSlot = slots;
        }
    }

    [Theory]
    [MemberData(nameof(mistakes))]
    public void UnsuitableCardsAndTalentsAreRefused(Call call, ModelTO request, ErrorCode expected)
    {
        var before = Read();
        Assert.Equal(expected, simulation.player.Fail(call, request));
        Assert.Equal(before, Read());

        string Read() => string.Join("; ", simulation.profile.heroes!.Select(hero => $"{hero.talentId} {string.Join(' ', hero.skills!)}"));
    }

    [Fact]
    public void StartingDeckContainsTheCardsOfTheTutorials()
    {
        var lessons = SeededMatch.records.Get<MapHeader>(map => map.tutorial)
            .SelectMany(map => map.players![0].skillReplacement.replacementItems ?? []);
        var deck = Describe(hero: 1).skills!.Select(card => card.clientId);
        Assert.Subset(deck.ToHashSet(), lessons.Select(lesson => lesson.skill!.clientId).ToHashSet());
    }

    private static SelectHeroSkillTO Equip(int card, int slot) => new() { heroId = Hero, skillId = card, slot = slot };

    private Matching.HeroChoice Describe(int hero = Hero)
        => simulation.player.server.matches.ReadSeeker(simulation.player.id, new() { heroClientId = hero, exact = RulesHash.Current })!.user.hero;
}
