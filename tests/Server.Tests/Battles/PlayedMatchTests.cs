using Server.Tests.Battles.Played;
using VL2.Gameplay.Modules;

namespace Server.Tests.Battles;

public sealed class PlayedMatchTests
{
    private static readonly (string map, int people)[] meetings = [("maps/two-fords", 2), ("maps/three-wells", 2), ("maps/three-wells", 3)];

    [Fact]
    public void AllPlayTheSameMatchToTheSameEndWhateverHappensToTheirMachinesAndLines()
    {
        for (var seed = 1; seed <= TestLength.Of(4); seed++)
        {
            var (map, people) = meetings[seed % meetings.Length];
            var match = new PlayedMatch(map, seed, people);
            match.Pass(1);
            match.Begin();
            match.Pass(10);
            var mostCorrections = DisturbOften(match, new(seed));

            foreach (var client in match.people) client.givesOrders = false;
            var first = match.people[0];
            first.battle!.players.players[0].Surrender();
            match.Pass(12);
            Assert.Equal((seed, null), (seed, match.FindFault()));
            Assert.InRange(match.people.Sum(client => client.corrections), 0, mostCorrections);
            Assert.All(match.people.Where(client => client == first || map == "maps/two-fords"), client => Assert.True(client.hasAnswer));
        }
    }

    /// <summary>Their line may be lost at that moment: then the others hear of it when it is back.</summary>
    [Theory]
    [InlineData(0)]
    [InlineData(8)]
    public void ComputerPlayersWaitForWhoeverPlaysAloneWithThem(int secondsWithoutLine)
    {
        var match = new PlayedMatch("maps/three-wells", 3, people: 1);
        var (person, computers) = (match.people[0], match.computers!);
        match.Pass(1);
        match.Begin();
        match.Pass(10);
        if (secondsWithoutLine > 0)
        {
            person.isReachable = false;
            person.line!.Cut();
            match.Pass(1);
        }
        person.battle!.Pause();
        match.Pass(secondsWithoutLine);
        person.isReachable = true;
        match.Pass(2);
        var tick = computers.battle!.tick;
        match.Pass(30);
        Assert.Equal(tick, computers.battle.tick);

        person.battle.Resume();
        match.Pass(10);
        Assert.InRange(computers.battle.tick, tick + 270, tick + 310);
        Assert.InRange(person.battle.tick - computers.battle.tick, 0, 10);
        Assert.Equal(0, person.corrections);
    }

    /// <returns>How often the server may have had to set a client right, since its commands came too late for the others.</returns>
    private static int DisturbOften(PlayedMatch match, RandomGenerator chance)
    {
        var tooLate = 0;
        for (var i = 0; i < 4; i++)
        {
            var (client, trouble, seconds) = (match.people[chance.Next(match.people.Length)], (Trouble)chance.Next(5), chance.Next(20));
            if (trouble == Trouble.LateWords && seconds >= 5) tooLate++;
            match.Disturb(client, trouble, seconds);
        }
        match.Pass(10);
        return tooLate;
    }
}
