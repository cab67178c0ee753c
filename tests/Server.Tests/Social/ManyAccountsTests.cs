/*
 * Creates many accounts at one address and checks that the limits they hit spare players
 * elsewhere. Move and the address given to Call or OpenTicket place a player at another address,
 * while the others keep the default. The tests cover friend requests, chat, open rooms, matches
 * with computer players and battle reports. Time stands still unless a test raises now, so limits
 * that depend on time don't relax by themselves.
 */
using Server.Tests.Battles.Matchmaking;
using Server.Tests.Battles.Played;
using Server.Tests.Battles.Rooms;
using VL2.Database;
using VL2.Managers.Multiplayer;
using VL2.ServerApi;

namespace Server.Tests.Social;

/// <summary>New accounts are free. However many are created at one address, nobody else may be shut out by them.</summary>
public sealed class ManyAccountsTests : IDisposable
{
    private readonly GameServer game;
    /// <summary>
    /// Milliseconds. The game's clock reads this field through a lambda, so raising it moves the
    /// server's time.
    /// </summary>
    private long now = 1_780_000_000_000;

    public ManyAccountsTests() => game = new(TestStore.Open(), new SimulatedClock(() => now), records: SeededMatch.records);

    public void Dispose() => game.Dispose();

    [Fact]
    public void NewFriendRequestsReplaceTheOldestOnes()
    {
        var (ann, bob) = (new Player(game), new Player(game));
        var strangers = Enumerable.Range(0, 50).Select(_ => new Player(game)).ToArray();
        foreach (var asking in strangers.Append(bob))
        {
            asking.Do(Calls.Friends.Add, new IdTO { id = ann.id });
            // Ann takes in each request as it comes, so the limit tested is that of her list and
            // not of her mailbox.
            ann.Do(Calls.Friends.GetAll); // she has the game open
        }
        var asked = ann.Call(Calls.Friends.GetAll).list!.Select(item => item.userId);
        // The 50 strangers and Bob make 51 requests. The first one gives way, and the other 50
        // stay in the order in which they came.
        Assert.Equal(strangers.Skip(1).Append(bob).Select(player => player.id), asked);
        // The request also disappears for the one who sent it, so both sides agree.
        Assert.Empty(strangers[0].Call(Calls.Friends.GetAll).list!);
        ann.Do(Calls.Friends.Add, new IdTO { id = bob.id });
        Assert.Equal((byte)FriendConnection.Both, Assert.Single(bob.Call(Calls.Friends.GetAll).list!).connectionType);
    }

    [Fact]
    public void FriendRequestFloodDoesNotBlockOtherAddresses()
    {
        var (ann, bob) = (new Player(game), new Player(game));
        // Bob must have moved before the flood, while the 60 new accounts share the default
        // address.
        Move(bob);
        // Each account asks just once, so a limit per player can't explain the refusals. They come
        // from what the accounts have in common.
        var refusals = Enumerable.Range(0, 60).Select(_ => new Player(game).Ask(Calls.Friends.Add, new IdTO { id = ann.id })).ToArray();
        Assert.Contains(ErrorCode.NOT_AVAILABLE, refusals);
        bob.Do(Calls.Friends.Add, new IdTO { id = ann.id });
        Assert.Contains(ann.Call(Calls.Friends.GetAll).list!, item => item.userId == bob.id);
    }

    /// <summary>Bob has the same address as those who talk all the time, so the server needs a moment to tell him apart.</summary>
    [Fact]
    public void TheChatLimitOfOneAddressSparesQuietPlayers()
    {
        var players = Enumerable.Range(0, 90).Select(i => new ChatPlayer(game, $"Talker {i}")).ToArray();
        var (ann, bob) = (new ChatPlayer(game, "Ann"), new ChatPlayer(game, "Bob"));
        Move(ann.player);
        var received = new List<string>();
        // Each round is one second in which all 90 talkers write. Ann and Bob take turns, so both
        // write ten lines in 20 rounds.
        for (var second = 0; second < 20; second++, now += 1000)
        {
            foreach (var chatPlayer in players) chatPlayer.Say(ChatRoomName.Common, "Buy gold!");
            if (second % 2 == 0) ann.Say(ChatRoomName.Common, "Hello!");
            else bob.Say(ChatRoomName.Common, "Hello!");
            received.AddRange([.. ann.Receive(), .. bob.Receive()]);
        }
        Assert.Equal(10, received.Count(line => line == "Ann: Hello!"));
        // Bob shares the talkers' address and may lose up to three lines before he is told apart.
        // Ann, who is elsewhere, may lose none.
        Assert.InRange(received.Count(line => line == "Bob: Hello!"), 7, 10);
    }

    [Fact]
    public void ManyOpenRoomsDoNotHideThoseOfOtherAddresses()
    {
        var (ann, bob, cat) = (Enter("Ann"), Enter("Bob"), Enter("Cat"));
        // Cat and Bob become friends, which is why his room is expected at the top of her list.
        cat.player.Do(Calls.Friends.Add, new IdTO { id = bob.id });
        bob.player.Do(Calls.Friends.Add, new IdTO { id = cat.id });
        cat.player.Do(Calls.Friends.GetAll);
        Move(ann.player);
        // There are 152 rooms for a list of 50. Ann and Bob open theirs first, so a list of the
        // newest rooms would show neither.
        foreach (var host in new[] { ann, bob }.Concat(Enumerable.Range(0, 150).Select(i => Enter($"Host {i}"))))
        {
            host.Create().SetOpen(true);
            now += 1000;
        }
        var list = cat.player.Call(Calls.Matches.GetOpenRooms).rooms;
        Assert.Equal((50, "Bob"), (list.Length, list[0].hostName));
        Assert.Contains(list, room => room.hostName == "Ann");
    }

    [Fact]
    public void RoomsPerAddressAreLimited()
    {
        var ann = Enter("Ann");
        Move(ann.player);
        var hosts = Enumerable.Range(0, 201).Select(i => Enter($"Host {i}")).ToArray();
        foreach (var host in hosts) host.Create();
        // Exactly one of the 201 hosts gets no room, so an address can have 200. Ann can still
        // open one from hers.
        Assert.Equal(nameof(ErrorKey.RoomsFull), Assert.Single(hosts, host => host.room == null).reason?.key);
        Assert.NotNull(ann.Create());
    }

    /// <summary>Computer players use memory. If it ran out, the server would end for everybody.</summary>
    [Fact]
    public void FullServerEndsTheLatestMatchOfTheBusiestAddress()
    {
        game.matches.matches.maxWithComputers = 3;
        var guests = Enumerable.Range(0, 3).Select(_ => Play("10.0.0.1")).ToArray();
        // Ann's match is the fourth where three are allowed. Her address has one and the other
        // three, so the last match started there ends and hers goes on.
        var ann = Play("10.0.0.2");
        Assert.Equal([false, false, true], guests.Select(guest => guest.Receive().Contains(MessageName.onDisconnect)));
        Assert.DoesNotContain(MessageName.onDisconnect, ann.Receive());

        Guest Play(string address)
        {
            var player = new Player(game);
            player.Do(Calls.Profile.Get, new ProfileRequestTO());
            var guest = new Guest(game.matches, game.matches.OpenTicket(player.id, address));
            guest.Play();
            return guest;
        }
    }

    /// <summary>The server replays campaign battles, which takes a while.</summary>
    [Fact]
    public async Task ManyBattleReportsDontDelayThoseOfOthers()
    {
        // Takes the first map of the campaign with the lowest group id.
        var map = game.records.Get<CampaignMapInfo>().MinBy(campaign => campaign.groupId)!.maps[0].mapInfo!.mapId;
        var people = Enumerable.Range(0, 20).Select(_ => new Player(game)).ToArray();
        foreach (var player in people) player.Do(Calls.Profile.Get, new ProfileRequestTO());
        now += 10 * 60_000;
        // ToArray starts all 19 long reports before any is awaited, so they are pending when the
        // short one from the other address arrives.
        var calls = people[1..].Select(player => Report(player, "10.0.0.1", ticks: 3000)).ToArray();
        Assert.Contains("\"drop\":{", await Report(people[0], "10.0.0.2", ticks: 30));
        // At most 9 of the 19 may be done by now. If more were, the short report would have waited
        // behind them.
        Assert.InRange(calls.Count(call => call.IsCompleted), 0, calls.Length / 2);
        // Lets the remaining reports end before Dispose closes the game they run on.
        await Task.WhenAll(calls);

        Task<string> Report(Player player, string address, long ticks) => Call(player, address, Calls.Campaign.ReportBattle, new CampaignGameTO
        {
            id = now, game = map, stars = 1, heroId = 1, ticks = ticks, exact = RulesHash.Current,
        });
    }

    /// <summary>Lets a player connect from a different address than all others.</summary>
    private void Move(Player player)
        => Assert.Contains("ticket", Call(player, "10.0.0.2", Calls.Matches.FindMatchServer, null).GetAwaiter().GetResult());

    /// <summary>
    /// Hands the request to the server directly, since the address has to be given as the call's
    /// origin.
    /// </summary>
    private Task<string> Call(Player player, string address, Call call, ModelTO? request)
        => game.calls.Answer(new(call.path, player.token) { callOrigin = new(address) }, JSON.Serialize(new RequestData<ModelTO>(request)));

    private RoomGuest Enter(string name) => new(game, game.matches, name, () => 0);
}
