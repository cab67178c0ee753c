using VL2.Gameplay.Modules;

namespace Server.Tests.Battles;

public sealed class PlayedMatchTests
{
    private enum Trouble
    {
        LostLine,
        LongFrame,
        LateWords,
        HiddenWindow,
    }

    [Fact]
    public void AllPlayTheSameMatchToTheSameEndWhateverHappensToTheirMachinesAndLines()
    {
        for (var seed = 1; seed <= TestLength.Of(4); seed++)
        {
            var match = new PlayedMatch(seed % 2 == 0 ? "maps/two-fords" : "maps/three-wells", seed, people: 2);
            var (first, second) = (match.people[0], match.people[1]);
            match.Pass(1);
            match.Begin();
            match.Pass(10);
            var chance = new RandomGenerator(seed);
            for (var i = 0; i < 4; i++) Disturb(match, match.people[chance.Next(2)], (Trouble)chance.Next(4), chance.Next(20));
            match.Pass(10);

            first.givesOrders = second.givesOrders = false;
            first.battle!.players.players[0].Surrender();
            match.Pass(1);
            Assert.Equal(first.battle.tick, second.battle!.tick);
            Assert.Null(first.battle.currentState.FindDifference(second.battle.currentState));
            Assert.Equal((0, 0), (first.corrections, second.corrections));

            match.Pass(10);
            PlayingClient[] done = match.computers == null ? [first, second] : [first];
            Assert.All(done, client => Assert.Equal(client.hasWon, match.settled[client.person].sides[client.person - 1001].won));
            Assert.All(done, client => Assert.True(client.hasAnswer));
            Assert.True(match.computers != null || match.rules.isOver);
        }
    }

    private static void Disturb(PlayedMatch match, PlayingClient client, Trouble trouble, int seconds)
    {
        client.isReachable = trouble != Trouble.LostLine;
        client.isAwake = trouble != Trouble.LongFrame;
        if (trouble == Trouble.LostLine) client.Cut();
        if (trouble == Trouble.LateWords) match.Stall(client, seconds);
        if (trouble == Trouble.HiddenWindow) client.battle!.session.OnFocusChanged(false);
        match.Pass(seconds);
        client.isReachable = client.isAwake = true;
        if (trouble == Trouble.HiddenWindow) client.battle!.session.OnFocusChanged(true);
        match.Pass(3);
    }
}
