using Server.Economy;
using Server.People;
using Server.Store;
using VL2.Managers.Multiplayer;
using VL2.ServerApi;

namespace Server.Tests.People;

[Trait("Store", "any")]
public sealed class MailboxTests
{
    private readonly PlayerSimulation ann = new();
    private readonly PlayerSimulation bob;

    public MailboxTests() => bob = new(ann);

    /// <summary>A parcel is opened even before a read-only call.</summary>
    [Fact]
    public void AParcelIsOpenedBeforeTheNextCall()
    {
        var before = bob[Currency.Gold];
        Send(gold: 7);
        var profile = bob.profile;
        Assert.Equal(before + 7, Array.Find(profile.currencies!, part => part.clientId == (int)Currency.Gold).count);
        Assert.Equal("Ann", Assert.Single(profile.drops!).from);
        Assert.Empty(bob.profile.drops!);
        Assert.Equal(before + 7, bob[Currency.Gold]);
    }

    [Fact]
    public void ACallThatFailsSendsAndOpensNothing()
    {
        var before = bob[Currency.Gold];
        Assert.Throws<InvalidOperationException>(() => Send(gold: 1, andThen: () => throw new InvalidOperationException()));
        Assert.Equal(before, bob[Currency.Gold]);
        Send(gold: 10);
        Assert.Throws<InvalidOperationException>(() => bob.Change(_ => throw new InvalidOperationException()));
        Assert.Equal(before + 10, bob[Currency.Gold]);
    }

    /// <summary>If the parcel contains a chest that doesn't exist, the gold in it is lost, too.</summary>
    [Fact]
    public void ALetterThatFailsIsPutAside()
    {
        var before = bob[Currency.Gold];
        ann.Do(context => context.Send(bob.player.id, new Parcel { reward = [new Gold { count = 1000 }, new Chest { kind = (ChestKind)99 }] }));
        Send(gold: 10);
        Assert.Equal(before + 10, bob[Currency.Gold]);
        Send(gold: 1);
        Assert.Equal(before + 11, bob[Currency.Gold]);
        Assert.Equal(1, bob.player.server.players.CountLetters(bob.player.id).GetBlocking());
    }

    [Fact]
    public void LettersPerPlayerAreLimited()
    {
        var sent = 0;
        Assert.Equal(ErrorCode.NOT_AVAILABLE, Assert.Throws<RefusedException>(SendForever).code);
        Assert.InRange(sent, 50, 1000);
        _ = bob.profile;
        Send(gold: 1);

        void SendForever()
        {
            for (; sent < 1000; sent++) Send(gold: 1);
        }
    }

    [Fact]
    public void LettersToDeletedPlayersAreRemoved()
    {
        Send(gold: 1);
        bob.player.Do(Calls.Profile.Delete);
        Send(gold: 1);
        Assert.Equal(0, ann.player.server.players.CountLetters(bob.player.id).GetBlocking());
    }

    [Fact]
    public void OnlinePlayerIsNotifiedOfALetterAtOnce()
    {
        var matches = bob.player.server.matches;
        var connection = new LocalConnection(matches.Accept, () => 0);
        connection.Connect(new("", 0, matches.OpenTicket(bob.player.id)));
        Send(gold: 1);
        var heard = new List<string>();
        while (connection.TryReceive(out var message, out _)) heard.Add(message.func);
        Assert.Equal([MessageName.Connected, MessageName.UpdateProfile], heard);
    }

    private void Send(int gold, Action? andThen = null) => ann.Do(context =>
    {
        context.Send(bob.player.id, new Parcel { from = "Ann", reward = [new Gold { count = gold }] });
        andThen?.Invoke();
    });
}
