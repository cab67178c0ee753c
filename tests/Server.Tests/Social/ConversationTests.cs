using Microsoft.Data.Sqlite;
using Server.Social;
using Server.Store;
using Server.Tests.Battles.Matchmaking;
using Server.Tests.Battles.Played;
using VL2.Database;
using VL2.Database.Map;
using VL2.Managers.Multiplayer;
using VL2.ServerApi;

namespace Server.Tests.Social;

[Trait("Store", "any")]
public sealed class ConversationTests : IDisposable
{
    private readonly TestFolder folder = new();
    private readonly ChatPlayer ann, bob, cid;
    private GameServer server;
    private long now = 1_780_000_000_000;

    public ConversationTests()
    {
        server = Start();
        (ann, bob, cid) = (new(server, "Ann"), new(server, "Bob"), new(server, "Cid"));
        ann.Befriend(bob);
    }

    public void Dispose()
    {
        server.Dispose();
        folder.Dispose();
    }

    [Fact]
    public void ChatBetweenFriendsArrivesAndSurvivesARestart()
    {
        var room = ann.GetRoomWith(bob);
        ann.Say(room, "Hello!");
        Assert.Equal(["Ann: Hello!"], bob.Receive());
        Assert.Equal(["Ann: Hello!"], ann.Receive()); // so that her game knows that it has arrived
        var friend = Assert.Single(AskForFriends(bob).list!);
        Assert.Equal((room, "Ann", "Hello!"), (friend.room, friend.name, friend.last!.msg));

        ann.Say(room, "Good night!"); // must still be saved when the server ends
        server.Dispose();
        server = Start();
        var lines = server.chat.ReadLast(room, 10);
        Assert.Equal(["Good night!", "Hello!"], lines.Select(line => line.msg));
    }

    /// <summary>Seats belong to teams even in matches without teams, and players can change to a seat of the other team.</summary>
    [Fact]
    public void TeamChatReachesOnlyTheCurrentTeam()
    {
        var map = SeededMatch.records.FindMap(SeededMatch.Create("maps/market-cross", 1).mapId)!;
        var partners = Array.FindAll([0, 1, 2, 3], place => map.players![place].team == map.players[0].team);
        var opponents = new[] { 0, 1, 2, 3 }.Except(partners).ToArray();
        Send(ann, MessageName.CustomCreate, new Matching.Parameters { mapId = map.mapId, exact = RulesHash.Current });
        var room = ann.Await<Matching.CustomJoined>(MessageName.onCustomJoin).roomId;
        foreach (var guest in new[] { bob, cid })
            Send(guest, MessageName.CustomJoin, new Matching.Parameters { group = room, exact = RulesHash.Current });
        Change(bob, state => state.connectedPlayers[partners[1]].user.id == bob.id, Sit(bob, partners[1]));
        Change(cid, state => state.connectedPlayers[opponents[0]].user.id == cid.id, Sit(cid, opponents[0]));
        var team = ChatRoomName.OfTeam(long.Parse(room), (int)map.players![0].team);
        SetMode(Mode.FFA);
        ann.Say(team, "Let's go left");
        Assert.Equal(ChatRefusal.NoTeam, ann.Await<ChatRefusal>(MessageName.OnMsgRefused).reason);
        SetMode(Mode.COOP);
        ann.Say(team, "Let's go right");
        Assert.Equal(["Ann: Let's go right"], bob.Receive());
        Assert.Empty(cid.Receive());
        Change(bob, state => state.connectedPlayers[opponents[1]].user.id == bob.id, Sit(bob, opponents[1]));
        Change(cid, state => state.connectedPlayers[partners[1]].user.id == cid.id, Sit(cid, partners[1]));
        Assert.Equal("", cid.Read(team));
        Assert.Equal("Let's go right", ann.Read(team));

        void SetMode(Mode mode) => Change(ann, state => state.mode == mode, new() { map = new() { mapId = map.mapId, mode = mode } });

        static Matching.CustomUpdate Sit(ChatPlayer who, int place) => new() { moveToSlot = new() { userId = who.id, slotId = place } };

        static void Change(ChatPlayer who, Predicate<Matching.Result> isDone, Matching.CustomUpdate request)
        {
            Send(who, MessageName.CustomUpdate, request);
            while (!isDone(who.Await<Matching.Result>(MessageName.onUpdate))) { }
        }

        static void Send<T>(ChatPlayer who, string name, T request) => who.Send(new Message(name, JSON.Serialize(request)));
    }

    /// <summary>A game that doesn't know whether its message has arrived sends it again.</summary>
    [Fact]
    public void ARepeatedChatMessageAppearsOnce()
    {
        ann.Say(ann.GetRoomWith(bob), "Hello!", mark: 5);
        ann.Say(ann.GetRoomWith(bob), "Hello!", mark: 5);
        Assert.Equal(["Ann: Hello!"], bob.Receive());
        Assert.Equal(2, ann.Receive().Length);
    }

    [Fact]
    public async Task StrangersCannotReadOrWriteInPrivateChats()
    {
        var room = ann.GetRoomWith(bob);
        ann.Say(room, "Secret");
        bob.Receive();
        cid.Say(room, "I am here, too");
        Assert.Equal(ChatRefusal.Closed, cid.Await<ChatRefusal>(MessageName.OnMsgRefused).reason);
        cid.Say(cid.GetRoomWith(ann), "Hello");
        Assert.Equal(ChatRefusal.NotFriends, cid.Await<ChatRefusal>(MessageName.OnMsgRefused).reason);
        foreach (var name in new[] { room, $"Private.{bob.id}.{ann.id}", $"Private.0{ann.id}.{bob.id}", "Private", "Room.1", "Team.1.0", "", null })
            cid.Send(MessageName.GetHistory, new GetHistory { room = name, historyCount = 50 });
        await server.conversations.Finish().WaitAsync(TestTimeout.Longest);
        Assert.Equal("", cid.Read(ChatRoomName.Common)); // the first answer that arrives is the one about the common room
        Assert.Empty(bob.Receive());
    }

    [Fact]
    public void CommonChatReachesOnlyPlayersWhoHaveItOpen()
    {
        bob.Read(ChatRoomName.Common);
        ann.Say(ChatRoomName.Common, "Good evening!");
        Assert.Equal("Good evening!", cid.Read(ChatRoomName.Common));
        Assert.Equal(["Ann: Good evening!"], bob.Receive());
        now += 5000;
        bob.Read(ChatRoomName.Common, max: 0); // closes the room
        bob.Send(MessageName.GetHistory, new GetHistory { room = ChatRoomName.Common, historyCount = 50, before = 1 }); // loads older messages
        ann.Say(ChatRoomName.Common, "Anybody?");
        Assert.Empty(bob.Receive());
    }

    [Fact]
    public void MessagesOfMutedPlayersAreHidden()
    {
        bob.player.Do(Calls.Friends.Mute, new MuteTO { id = ann.id, isMuted = true });
        ann.Say(ann.GetRoomWith(bob), "Hello!");
        ann.Say(ChatRoomName.Common, "Hello!");
        Assert.Equal(["Ann: Hello!", "Ann: Hello!"], ann.Receive());
        Assert.Empty(bob.Receive());
        Assert.Equal(["", ""], new[] { bob.Read(ann.GetRoomWith(bob)), bob.Read(ChatRoomName.Common) });
        Assert.Equal("Ann", Assert.Single(AskForFriends(bob).muted!).name);
        bob.player.Do(Calls.Friends.Mute, new MuteTO { id = cid.id, isMuted = true });
        cid.player.Do(Calls.Friends.Add, new IdTO { id = bob.id });
        Assert.Single(bob.player.Call(Calls.Friends.GetAll).list!);
        bob.player.Do(Calls.Friends.Mute, new MuteTO { id = ann.id });
        Assert.Equal("Hello!", bob.Read(ann.GetRoomWith(bob)));
    }

    /// <summary>The sender's game repeats the message later.</summary>
    [Fact]
    public void AMessageThatCantBeSavedIsReportedToItsSender()
    {
        using var place = new TestFolder();
        var store = new SqliteStore(place.path);
        using var full = new GameServer(store, records: SeededMatch.records);
        store.chat.ReadLast(ChatRoomName.Common, 1);
        using var disk = new SqliteConnection($"Data Source={place["chat.db"]};Pooling=false");
        disk.Open();
        new SqliteCommand("CREATE TRIGGER full BEFORE INSERT ON lines BEGIN SELECT RAISE(FAIL, 'disk is full'); END", disk).ExecuteNonQuery();
        var dan = new ChatPlayer(full, "Dan");
        dan.Say(ChatRoomName.Common, "Hello!");
        Assert.Equal(ChatRefusal.NotSaved, dan.Await<ChatRefusal>(MessageName.OnMsgRefused).reason);
    }

    [Fact]
    public void ChatMessagesAreRateLimited()
    {
        for (var i = 0; i < 100; i++) ann.Say(ann.GetRoomWith(bob), $"{i}");
        Assert.Equal(["Ann: 0", "Ann: 1"], bob.Receive());
        Assert.Equal(ChatRefusal.TooFast, ann.Await<ChatRefusal>(MessageName.OnMsgRefused).reason);
        now += 1000;
        ann.Say(ann.GetRoomWith(bob), "Slowly");
        Assert.Equal(["Ann: Slowly"], bob.Receive());
    }

    /// <summary>Creating a list takes long. Players who request it all the time get only a few, but always the last one.</summary>
    [Fact]
    public void RequestsForTheFriendsListAreLimited()
    {
        for (var i = 0; i < 100; i++) ann.Send(new(MessageName.GetRoomsList));
        bob.Say(ann.GetRoomWith(bob), "Later");
        var count = 1;
        while (ann.Await<RoomsList>(MessageName.OnRoomsList).list![0].last?.msg != "Later") count++;
        Assert.InRange(count, 1, 20); // one more for each second that a busy machine takes
    }

    /// <summary>One answer contains only some messages, but further requests return everything that is stored.</summary>
    [Fact]
    public void LongChatHistoryIsReadInParts()
    {
        var room = ann.GetRoomWith(bob);
        for (var i = 1; i <= IChatStore.MaxLinesPerRoom + 50; i++)
            server.chat.Add(new() { room = room, senderId = ann.id, mark = i, msg = $"{i} " + new string('ж', i % 100 == 0 ? 290 : 5) });
        var marks = new List<long>();
        for (var first = 0L; AskBefore(first) is { Length: > 0 } list; first = list[0].number) marks.InsertRange(0, list.Select(line => line.mark));
        Assert.Equal(Enumerable.Range(51, IChatStore.MaxLinesPerRoom).Select(mark => (long)mark), marks);

        ChatMsg[] AskBefore(long number)
        {
            now += 1000;
            bob.Send(MessageName.GetHistory, new GetHistory { room = room, historyCount = int.MaxValue, before = number });
            return bob.Await<ChatHistory>(MessageName.OnHistory).list!;
        }
    }

    /// <summary>Otherwise the chat would seem to begin after the lines of the muted player.</summary>
    [Fact]
    public void MutingKeepsTheEarlierMessagesOfOthers()
    {
        server.chat.Add(new() { room = ChatRoomName.Common, senderId = cid.id, mark = 1, msg = "Good morning!" });
        for (var i = 1; i <= 300; i++) server.chat.Add(new() { room = ChatRoomName.Common, senderId = ann.id, mark = i, msg = "Buy!" });
        bob.player.Do(Calls.Friends.Mute, new MuteTO { id = ann.id, isMuted = true });
        Assert.Equal("Good morning!", bob.Read(ChatRoomName.Common));
    }

    [Theory]
    [InlineData("  Hello \n\t you \0 ", "Hello you")]
    [InlineData("\u202eolleh\u200b", "olleh")] // characters that reverse the text are removed
    [InlineData("Z\u0301\u0301\u0301\u0301\u0301\u0301a", "Z\u0301\u0301\u0301\u0301\u0301a")]
    [InlineData("\u101C\u103B\u103E\u1031\u102C\u1037", "\u101C\u103B\u103E\u1031\u102C\u1037")]
    [InlineData("Nooooooooo!!!!!!!!! 1000000000", "Nooooo!!!!! 1000000000")]
    [InlineData("[Free gems](https://example.org)", "[Free gems](https://example.org)")]
    public void ChatTextIsCleanedAndShortened(string text, string said)
    {
        ann.Say(ann.GetRoomWith(bob), text);
        Assert.Equal([$"Ann: {said}"], bob.Receive());
        ann.Say(ann.GetRoomWith(bob), string.Concat(Enumerable.Repeat("ab", 400)));
        Assert.Equal(300 + 5, bob.Receive().Single().Length);
    }

    /// <summary>Players who are silenced or removed stay so under a new name, because the file gets their id.</summary>
    [Fact]
    public void OwnersCanSilenceAndRemovePlayers()
    {
        File.WriteAllText(folder["silenced.txt"], "ann\nnobody yet");
        ann.Say(ann.GetRoomWith(bob), "Hello!");
        Assert.Equal(ChatRefusal.Silenced, ann.Await<ChatRefusal>(MessageName.OnMsgRefused).reason);
        Assert.Contains($"ann #{ann.id}", File.ReadAllText(folder["silenced.txt"]));
        Assert.True(ann.player.Call(Calls.Profile.Get, new ProfileRequestTO()).chatBanned);
        using var isRemoved = new ManualResetEventSlim();
        server.owner.removed.Added += _ => isRemoved.Set();
        File.WriteAllText(folder["removed.txt"], "cid");
        Assert.True(isRemoved.Wait(TestTimeout.Longest)); // even without a call
        Assert.Equal(ErrorCode.BANNED, cid.player.Ask(Calls.Friends.GetAll));
        var late = new Guest(server.matches, server.matches.OpenTicket(cid.id)); // connects with a ticket from a call that was still running
        Assert.DoesNotContain(MessageName.Connected, late.Receive());
        bob.player.Do(Calls.Friends.GetAll);
    }

    /// <summary>Somebody who has written to an administrator without being a friend stays in their list from then on.</summary>
    [Fact]
    public void EveryPlayerCanChatWithAdministrators()
    {
        File.WriteAllText(folder["administrators.txt"], "bob");
        Assert.True(SpinWait.SpinUntil(() => server.IsAdministrator(bob.id), TestTimeout.Longest));
        var helper = Assert.Single(AskForFriends(cid).list!);
        Assert.Equal((bob.id, true), (helper.userId, helper.isAdministrator));
        Assert.Equal(["Ann"], AskForFriends(bob).list!.Select(friend => friend.name));
        cid.Say(cid.GetRoomWith(bob), "Help!");
        Assert.Equal(["Cid: Help!"], bob.Receive());
        Assert.Equal(["Cid", "Ann"], AskForFriends(bob).list!.Select(friend => friend.name));
        bob.Say(cid.GetRoomWith(bob), "I am coming");
        Assert.Equal(["Cid: Help!", "Bob: I am coming"], cid.Receive());
        cid.Say(cid.GetRoomWith(ann), "You, too?");
        Assert.Equal(ChatRefusal.NotFriends, cid.Await<ChatRefusal>(MessageName.OnMsgRefused).reason);
        Assert.Contains("\"a\":true", Visit(bob).sharedData);
        Assert.Equal("", Visit(cid).sharedData);

        UserProfileResponseTO Visit(ChatPlayer who) => ann.player.Call(Calls.Profile.GetOtherPlayer, new IdTO { id = who.id });
    }

    /// <summary>Not all of them fit into one message.</summary>
    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void LongChatListOfAdministratorsShowsFriendsAndStrangers(bool areFriends)
    {
        File.WriteAllText(folder["administrators.txt"], "bob");
        Assert.True(SpinWait.SpinUntil(() => server.IsAdministrator(bob.id), TestTimeout.Longest));
        Write(cid, "Help!");
        for (var i = 0; i < 14; i++)
        {
            var other = new ChatPlayer(server, $"Other{i}");
            if (areFriends) other.Befriend(bob);
            Write(other, new string('ж', 290));
        }
        var list = AskForFriends(bob).list!;
        Assert.InRange(list.Length, 5, 14); // out of 16
        Assert.Contains(list, item => item.userId == (areFriends ? cid : ann).id);
        Assert.Equal(list.OrderByDescending(item => item.last?.ts), list);

        void Write(ChatPlayer from, string text)
            => server.chat.Add(new() { room = from.GetRoomWith(bob), senderId = from.id, mark = 1, msg = text, ts = now++ });
    }

    [Fact]
    public void MessagesOfDeletedPlayersAreDeleted()
    {
        ann.Say(ann.GetRoomWith(bob), "Hello!");
        bob.Receive();
        ann.player.Do(Calls.Profile.Delete);
        Assert.Equal("", bob.Read(ann.GetRoomWith(bob)));
    }

    [Fact]
    public void VoiceChatNeedsAnAcceptedCall()
    {
        var room = ann.GetRoomWith(bob);
        ann.Say(room, ChatCommand.VoiceAccept); // nobody has called
        Speak(ann);
        Assert.Empty(bob.Receive());
        now += 5000;
        bob.Say(room, ChatCommand.VoiceStart);
        bob.Say(room, ChatCommand.VoiceAccept); // players can't answer their own call
        Speak(bob);
        Assert.Equal([$"Bob: {ChatCommand.VoiceStart}"], ann.Receive());
        ann.Say(room, ChatCommand.VoiceAccept);
        ann.Receive();
        Speak(ann);
        Assert.Equal((ann.id, "abcd"), (bob.Await<ChatMsgVoice>(MessageName.OnVoiceChat) is var frame ? frame.senderId : 0, frame.dataStr));
        Speak(cid);
        now += 5000;
        bob.Say(room, ChatCommand.VoiceStop);
        bob.Receive();
        Speak(ann);
        Assert.Equal(ChatCommand.VoiceStart, ann.Read(room)); // only the call itself is stored, not what was said during it

        void Speak(ChatPlayer who) => who.Send(MessageName.OnVoiceChat, new ChatMsgVoice { room = room, senderId = bob.id, dataStr = "abcd" });
    }

    private GameServer Start() => new(TestStore.Open(folder), new SimulatedClock(() => now), records: SeededMatch.records, owner: new()
    {
        silenced = new(folder["silenced.txt"]), removed = new(folder["removed.txt"]), administrators = new(folder["administrators.txt"]),
    });

    private static RoomsList AskForFriends(ChatPlayer who)
    {
        who.Send(new(MessageName.GetRoomsList));
        return who.Await<RoomsList>(MessageName.OnRoomsList);
    }
}
