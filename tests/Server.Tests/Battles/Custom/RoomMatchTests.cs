using System.Diagnostics;
using Server.Store;
using Server.Tests.Battles.Played;
using VL2.Database;
using VL2.Managers;

namespace Server.Tests.Battles.Custom;

/// <summary>From a room into a match, and back.</summary>
[Collection(nameof(Alone))]
public sealed class RoomMatchTests : IDisposable
{
    private readonly GameServer game = new(TestStore.Open(), records: SeededMatch.records);

    public void Dispose() => game.Dispose();

    [Fact]
    public void AfterAMatchAllAreBackAndPlayAgainAtOnce()
    {
        var (ann, bob) = (new RoomPlayer(game, "Ann"), new RoomPlayer(game, "Bob"));
        ann.Create(SeededMatch.Create("maps/market-cross", 1).mapId).InviteBot(AIComplexity.Hard, slotIndex: 2);
        var neighbour = SeededMatch.records.Get<BotFriendInfo>(info => info.aiComplexity == AIComplexity.Normal).First();
        ann.room!.InviteBot(neighbour, slotIndex: 3);
        bob.Join(ann.room.id);
        var before = game.people.Read(bob.id).GetNow()!.version;
        for (var match = 1; match <= 2; match++)
        {
            var start = Stopwatch.GetTimestamp();
            ann.room.SetReady(true);
            if (match == 2) Pass(() => bob.isAskedAgain); // while he may still look at the end of the first one
            bob.room!.SetReady(true);
            Pass(() => ann.isPlaying && bob.isPlaying);
            if (match == 2) Assert.InRange(Stopwatch.GetElapsedTime(start).TotalSeconds, 0, 4); // strangers are given 5 to get ready, friends 1
            Assert.NotEqual(0, ann.room.matchingResult.room!.matchId);
            var (hard, normal) = (bob.battle!.players.players[2], bob.battle.players.players[3]);
            Assert.Equal((AIComplexity.Hard, AIComplexity.Normal), (hard.aiComplexityInfo!.complexity, normal.aiComplexityInfo!.complexity));
            Assert.Equal(ann.room.matchingResult.connectedPlayers[2].user.name, hard.userInfo!.name);
            Assert.Equal(neighbour.skills.Select(card => card.header!.clientId), normal.userInfo!.hero.skills!.Select(card => card.clientId));

            ann.GiveUp();
            bob.GiveUp();
            Pass(() => ann.Listen().room!.matchingResult.room!.matchId == 0 && bob.Listen().room!.matchingResult.room!.matchId == 0);
            Assert.Equal([ann.id, bob.id], bob.room.matchingResult.connectedPlayers.Take(2).Select(seat => seat.user.id));
            Assert.Equal(match, game.history.Of(bob.id).GetNow().Length);
        }
        Assert.Equal(before, game.people.Read(bob.id).GetNow()!.version); // it has brought nothing

        void Pass(Func<bool> isThere) => Assert.True(SpinWait.SpinUntil(() =>
        {
            ann.Update();
            bob.Update();
            Thread.Sleep(5);
            return isThere();
        }, Patience.Longest));
    }
}
