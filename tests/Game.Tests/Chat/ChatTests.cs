using Game.Tests.Online;
using KX;
using KX.Content;
using KX.Engine;
using Stage.Input;
using Stage.Sounds;
using Stage.Windows;
using Stage.Windows.Components;
using VL2.Chat;
using VL2.Managers.Multiplayer;
using VL2.Menu;
using VL2.Notifications;
using VL2.Online;
using VL2.Profiles;
using VL2.ServerApi;
using VL2.UI;
using VL2.UI.Popups;
using VL2.User;

namespace Game.Tests.Chat;

/// <summary>The player and a friend chat through the real server.</summary>
public sealed class ChatTests : NewcomerTest
{
    private readonly LocalConnection friend;
    private readonly long friendId;
    private readonly string room;
    private readonly List<AcceptedLocalClient> clients = [];
    private readonly Recording recording = new();
    private readonly List<Message> received = [];
    private long mark;

    public ChatTests()
    {
        friendId = server.Befriend(player.serverUserId);
        room = ChatRoomName.OfPair(player.serverUserId, friendId);
        friend = new(server.Accept, ConnectionClock.GetMonotonicTime);
        friend.Connect(new("", 0, server.OpenTicket(friendId)));
        accept = Accept;
        ChatManager.instance.InitializeAfterAuth(null);
        Coroutines.Run(MatchConnectionManager.instance.InitializeAfterAuth(null), MatchConnectionManager.instance);
        Wait(() => ChatManager.instance.talks.friends.Any());
        VoiceChatHardware.device = recording;
    }

    private static VoiceCalls calls => ChatManager.instance.calls;

    public override void Dispose()
    {
        VoiceChatHardware.device = null;
        base.Dispose();
    }

    [Fact]
    public void OwnMessageAppearsAtOnceAsPending()
    {
        ChatScreen.Open(room);
        driver.Settle();
        driver.Click("Write something");
        driver.Type("Hello 1234!");
        driver.Key(Key.Enter);
        var entry = ChatManager.instance.talks.Get(room).last!;
        Assert.Equal(("Hello 1234!", true), (entry.message.msg, entry.isPending));
        Wait(() => !entry.isPending);
        Assert.Same(entry, Assert.Single(ChatManager.instance.talks.Get(room).lines));
        Wait(() => Receive(MessageName.OnMsg).Any());
    }

    [Fact]
    public void TextFieldIsFocusedAfterSwitchingConversation()
    {
        ChatScreen.Open(room);
        driver.Settle();
        driver.Click("Everybody");
        driver.Type("Hello all!");
        driver.Key(Key.Enter);
        Assert.Equal("Hello all!", ChatManager.instance.talks.Get(ChatRoomName.Common).last?.message.msg);
    }

    [Fact]
    public void MessagesWrittenOfflineAreSentOnceAfterReconnect()
    {
        clients[^1].Close();
        ChatManager.instance.Send(room, "One");
        ChatManager.instance.Send(room, "Two");
        Say("Three");
        Wait(() => ChatManager.instance.talks.Get(room).lines is { Count: 3 } all && all.All(entry => !entry.isPending));
        Assert.Equal(["Three", "One", "Two"], ChatManager.instance.talks.Get(room).lines.Select(entry => entry.message.msg));
    }

    /// <summary>A server can't save anything while its disk is full. Messages in rooms aren't saved, so they are sent all the same.</summary>
    [Fact]
    public void MessagesThatTheServerCantSaveAreSentAgain()
    {
        var (said, handler) = (new List<string>(), clients[^1].onMessage!);
        clients[^1].onMessage = message =>
        {
            if (message.func != MessageName.OnMsg)
            {
                handler(message);
                return;
            }
            var chatMessage = JSON.Deserialize<ChatMsg>(message.msg)!;
            said.Add(chatMessage.msg!);
            Send(MessageName.OnMsgRefused, new ChatRefusal { mark = chatMessage.mark, reason = ChatRefusal.NotSaved });
        };
        ChatManager.instance.Send(room, "One");
        ChatManager.instance.Send(room, "Two");
        Run(5);
        Assert.Equal(["One", "Two"], said);
        Assert.All(ChatManager.instance.talks.Get(room).lines, entry => Assert.Equal(ChatRefusal.NotSaved, entry.refusal)); // for the sender
        clients[^1].onMessage = handler;
        Run(8);
        Wait(() => ChatManager.instance.talks.Get(room).lines.All(entry => entry is { isPending: false, refusal: null }));
    }

    [Fact]
    public void UnreadMessagesAreCountedUntilRead()
    {
        Say("Hello!");
        Wait(() => ChatManager.instance.talks.unreadCount == 1);
        WindowSystem.Show<MainScreen>(screen => screen.OnParametersPass(pictures));
        Assert.Equal((1, 0), (HomeScreen.current!.CountUnread(friendId), HomeScreen.current.CountUnread(friendId + 1)));
        ChatScreen.OpenNews();
        driver.Settle();
        Assert.Contains("Hello!", driver.Dump());
        Assert.Equal((0, 0), (ChatManager.instance.talks.unreadCount, HomeScreen.current.CountUnread(friendId)));
    }

    [Fact]
    public void MessagesInCoveredConversationCountAsUnread()
    {
        ChatScreen.Open(room);
        driver.Settle();
        WindowSystem.Show<CreditsScreen>();
        driver.Settle();
        Say("Hello!");
        Wait(() => ChatManager.instance.talks.Get(room).lines.Count == 1);
        Assert.Equal(1, ChatManager.instance.talks.unreadCount);
        Pretend(friendId, ChatCommand.VoiceStart);
        Wait(() => calls.IsRequested(room));
        NotificationsManager.instance.UpdateTick(0);
        driver.Settle();
        driver.Find("Let's talk!");
        WindowSystem.Find<CreditsScreen>()!.Hide();
        driver.Settle();
        Assert.Equal(0, ChatManager.instance.talks.unreadCount);
    }

    [Fact]
    public void ConversationWithNewFriendAppearsAtOnce()
    {
        FriendsManager.Refresh(); // as when the server reports news
        Wait(() => FriendsManager.Find(friendId) != null);
        server.Change(player.serverUserId, person => person.friends.Clear());
        FriendsManager.Refresh();
        Wait(() => !ChatManager.instance.talks.friends.Any());
        server.Change(player.serverUserId, person => person.friends.Add(new() { id = friendId, connection = FriendConnection.Both }));
        FriendsManager.Refresh();
        Wait(() => ChatManager.instance.talks.friends.Any());
    }

    [Fact]
    public void MessagesOfFormerFriendsAreReadOnly()
    {
        Say("Hello!");
        Wait(() => ChatManager.instance.talks.unreadCount == 1);
        FriendsManager.Refresh();
        Wait(() => FriendsManager.Find(friendId) != null);
        server.Change(player.serverUserId, person => person.friends.Clear());
        FriendsManager.Refresh();
        Wait(() => !ChatManager.instance.talks.friends.Any());
        ChatScreen.OpenNews();
        driver.Settle();
        driver.Find("Hello!");
        driver.Find("You two have to be friends for that");
        Assert.DoesNotContain("Write something", driver.Dump());
        Assert.Equal(0, ChatManager.instance.talks.unreadCount);
    }

    /// <summary>The server never receives a neighbour's messages, can't send any in a neighbour's name, and can't start a call from one.</summary>
    [Fact]
    public void BotConversationsAreNeverSharedWithServer()
    {
        var (asked, handler) = (new List<string>(), clients[^1].onMessage!);
        clients[^1].onMessage = message =>
        {
            asked.Add(message.msg);
            handler(message);
        };
        ChatManager.instance.SendBotMessage(FriendsManager.GetBots()[0].info, "Chat|Empty");
        var conversation = ChatManager.instance.talks.own.Single(conversation => conversation.isOneSided);
        ChatScreen.Open(conversation.room);
        foreach (var text in (string[])["Give me your gems!", ChatCommand.VoiceStart])
            Send(MessageName.OnMsg,
                new ChatMsg { room = conversation.room, senderId = conversation.companion!.userId, msg = text, mark = ++mark, number = mark });
        Say("Hello!"); // the server has sent all of that before
        Wait(() => ChatManager.instance.talks.unreadCount == 1);
        Assert.Single(ChatManager.instance.talks.Get(conversation.room).lines);
        Assert.False(calls.IsRequested(conversation.room));
        Assert.NotEmpty(asked);
        Assert.DoesNotContain(asked, words => words.Contains(conversation.room));
        ShareScreen.Open(ChatCommand.Show(ChatCommand.Map, 1)); // neighbours can't receive messages, so they aren't offered
        driver.Settle();
        Assert.Null(WindowSystem.Current!.FindInChildren<ButtonComponent>(person => person.description!.Contains(conversation.companion!.name!)));
    }

    /// <summary>Malicious messages like these are shown as plain text.</summary>
    [Theory]
    [InlineData("[Free gems](library://1)", "[Free gems](library://1)")]
    [InlineData("/replay-99999999999999999999")]
    [InlineData("/replay-12--600")]
    [InlineData("/map-4294967297")]
    [InlineData("/map-777")]
    [InlineData("/card--1")]
    [InlineData("/lib-0")]
    public void InvalidCommandsInTheChatAreShownAsText(string text, string shown = "Something that your game doesn't know")
    {
        Say(text);
        Wait(() => ChatManager.instance.talks.unreadCount == 1);
        ChatScreen.Open(room);
        driver.Settle();
        Assert.Contains($"text \"{shown}\"", driver.Dump());
        Assert.Empty(WindowSystem.Current!.FindAllInChildren<TextLink>());
    }

    [Fact]
    public void SharedReplayShowsPlayerNames()
    {
        server.interrupt = path => path == Calls.Matches.GetMatch.path
            ? """{"data":{"players":[{"userInfo":{"userId":8,"name":"Ann"}},{"userInfo":{"userId":9,"name":"Bob"}}]}}""" : null;
        ChatScreen.Open(room);
        Say(ChatCommand.Show(ChatCommand.Replay, 12));
        Wait(() => driver.Dump().Contains("\"Ann, Bob\""));
    }

    [Fact]
    public void MessageStaysUnreadUntilScrolledIntoView()
    {
        ChatScreen.Open(room);
        for (var line = 0; line < 30; line++) Pretend(friendId, $"Line {line}");
        Wait(() => ChatManager.instance.talks.Get(room).lines.Count == 30);
        Run(1);
        Assert.Equal(0, ChatManager.instance.talks.unreadCount);
        var messages = WindowSystem.Current!.FindAllInChildren<ScrollComponent>().MaxBy(list => list.contentSize.y)!;
        messages.normalizedPosition = new(0, 1);
        Run(1);
        Pretend(friendId, "The last one");
        Wait(() => ChatManager.instance.talks.Get(room).lines.Count == 31);
        Run(1);
        Assert.Equal(1, ChatManager.instance.talks.unreadCount);
        messages.normalizedPosition = default;
        Run(1);
        Assert.Equal(0, ChatManager.instance.talks.unreadCount);
    }

    /// <summary>
    /// A long conversation opens as fast as a short one. Older messages load when the player scrolls up, without moving what is visible.
    /// </summary>
    [Fact]
    public void OlderMessagesLoadWhileScrollingUp()
    {
        RememberUpTo(200);
        ChatScreen.Open(room);
        Wait(() => driver.Dump().Contains("\"Line 200\""));
        Assert.DoesNotContain("\"Line 140\"", driver.Dump());
        var messages = WindowSystem.Current!.FindAllInChildren<ScrollComponent>().MaxBy(list => list.contentSize.y)!;
        messages.normalizedPosition = new(0, 1);
        var place = driver.Find("Line 142").placeOnStage.y;
        Wait(() => driver.Dump().Contains("\"Line 140\""));
        Assert.Equal(place, driver.Find("Line 142").placeOnStage.y, 1f);
        Wait(() =>
        {
            messages.normalizedPosition = new(0, 1);
            return driver.Dump().Contains("\"Line 1\"");
        });
        Assert.Equal(Enumerable.Range(1, 200).Select(line => $"Line {line}"), Read());
    }

    [Fact]
    public void AllMissedMessagesLoadAfterReconnect()
    {
        RememberUpTo(5);
        ChatScreen.Open(room);
        Wait(() => Read().Length == 5);
        clients[^1].Close();
        RememberUpTo(500);
        Wait(() => Read().Length > 5);
        clients[^1].Close(); // before all messages have arrived
        Wait(() => Read().Length == 500);
    }

    [Fact]
    public void VoiceIsSentOnlyWhileTalkKeyIsHeld()
    {
        Say(ChatCommand.VoiceStart);
        Wait(() => calls.IsRequested(room));
        Assert.False(recording.isOpen);
        ChatScreen.Open(room);
        driver.Settle();
        driver.Click("icon/check");
        Wait(() => calls.isTalking);
        Run(1);
        Assert.Empty(Receive(MessageName.OnVoiceChat));
        driver.Send(new(InputKind.KeyDown) { key = VoiceChat.TalkKey });
        Wait(() => Receive(MessageName.OnVoiceChat).Count() > 5);
        Assert.True(calls.voice.ownLoudness > 0.1f);
        driver.Send(new(InputKind.KeyUp) { key = VoiceChat.TalkKey });

        foreach (var frame in Receive(MessageName.OnVoiceChat).ToArray()) friend.SendData(frame); // echoes what the player has said
        Wait(() => recording.played.Count > 3);
        Assert.InRange(recording.played[^1].Max(), 0.2f, 0.8f);
        Say(ChatCommand.VoiceStop);
        Wait(() => !recording.isOpen);
    }

    [Fact]
    public void MutualCallsConnectAtOnce()
    {
        calls.Call(room);
        Say(ChatCommand.VoiceStart);
        Wait(() => calls.isTalking && recording.isOpen);
        Wait(() => Receive(MessageName.OnMsg).Any(message => message.msg.Contains(ChatCommand.VoiceAccept)));
        ChatManager.instance.SendBotMessage(FriendsManager.GetBots()[0].info, "Chat|Empty");
        ChatScreen.OpenNews();
        driver.Settle();
        driver.Find("Write something"); // the message goes to the friend; the neighbour's doesn't appear here
    }

    [Fact]
    public void CallRingsEvenIfItsConversationIsOpen()
    {
        var rings = 0;
        Sound.Played += Count;
        ChatScreen.Open(room);
        driver.Settle();
        Pretend(friendId, ChatCommand.VoiceStart);
        Wait(() => calls.IsRequested(room));
        NotificationsManager.instance.UpdateTick(0);
        Sound.Played -= Count;
        Assert.Equal(1, rings);

        void Count(SoundId sound, SoundPlace soundPlace) => rings += sound == "invitation" ? 1 : 0;
    }

    /// <summary>Only a single friend can be called, whatever is typed in a room.</summary>
    [Theory]
    [InlineData(ChatRoomName.Common)]
    [InlineData("Room-17")]
    public void VoiceCallsAreOnlyForSingleFriends(string many)
    {
        Send(MessageName.OnMsg, new ChatMsg { room = many, senderId = friendId, msg = ChatCommand.VoiceStart, mark = ++mark, number = mark });
        Pretend(friendId, "Hello!"); // arrives after the call, so the game has processed the call by then
        Wait(() => ChatManager.instance.talks.Get(room).lines.Count > 0);
        Assert.False(calls.IsRequested(many));
    }

    [Fact]
    public void SecondCallEndsTheFirst()
    {
        calls.Call(room);
        Pretend(friendId, ChatCommand.VoiceAccept);
        Wait(() => calls.isTalking);
        var other = ChatRoomName.OfPair(player.serverUserId, friendId + 1);
        calls.Start(other);
        Assert.Equal((other, false, false), (calls.room, calls.isTalking, recording.isOpen));
        Wait(() => Receive(MessageName.OnMsg).Any(message => message.msg.Contains(ChatCommand.VoiceStop)));
    }

    [Fact]
    public void CallCanBeRepeatedRightAfterCancelling()
    {
        calls.Call(room);
        calls.Stop(room);
        calls.Call(room);
        Wait(() => Receive(MessageName.OnMsg).Count(message => message.msg.Contains(ChatCommand.VoiceStart)) == 2);
        Say(ChatCommand.VoiceAccept);
        Wait(() => calls.isTalking);
    }

    [Fact]
    public void CallerIsNotifiedOfDeclinedCall()
    {
        ChatScreen.Open(room);
        calls.Call(room);
        Pretend(friendId, ChatCommand.VoiceStop);
        Wait(() => calls.room == null);
        NotificationsManager.instance.UpdateTick(0);
        driver.Settle();
        Assert.Contains("can't talk right now", driver.Dump());
    }

    [Fact]
    public void UnansweredCallEndsAfterRingTime()
    {
        ChatScreen.Open(room);
        calls.Call(room);
        for (var start = Frame.RealTime; Frame.RealTime < start + VoiceCalls.RingTime;) Run(0.02f);
        Assert.Equal(room, calls.room);
        Run(3);
        Assert.Null(calls.room);
        NotificationsManager.instance.UpdateTick(0);
        driver.Settle();
        Assert.Contains("hasn't answered", driver.Dump());
    }

    /// <summary>The friend's portrait appears on pages that show nothing about the call, and opens the conversation, which does.</summary>
    [Fact]
    public void ACallIsVisibleOnEveryPage()
    {
        calls.Call(room);
        WindowSystem.Show<CreditsScreen>();
        Run(1);
        var head = WindowSystem.Find<FloatingFriendScreen>()!.FindInChildren<ButtonComponent>()!;
        var before = head.placeOnStage.center;
        driver.Drag(before, before + new Vector2(-200, 150));
        Run(0.1f);
        Assert.Equal(before + new Vector2(-200, 150), head.placeOnStage.center);
        Assert.IsType<CreditsScreen>(WindowSystem.Current);
        driver.Click(head);
        Run(1);
        Assert.IsType<ChatScreen>(WindowSystem.Current);
        Assert.False(head.isVisible);
        calls.Stop(room);
        Run(1);
        Assert.False(WindowSystem.IsOpen<FloatingFriendScreen>());
    }

    /// <summary>The portrait stays where the player has dragged it, also after a restart.</summary>
    [Fact]
    public void UnreadMessagePortraitKeepsDraggedPosition()
    {
        WindowSystem.Show<CreditsScreen>();
        var head = WriteAndFindHead();
        var before = head.placeOnStage.center;
        driver.Drag(before, before + new Vector2(-200, 150));
        Run(0.1f);
        driver.Click(head);
        Run(1);
        Assert.Equal((true, 0), (WindowSystem.Current is ChatScreen, ChatManager.instance.talks.unreadCount));
        Assert.False(WindowSystem.IsOpen<FloatingFriendScreen>());
        WindowSystem.Current!.Hide();
        Run(1);
        Assert.Equal(before + new Vector2(-200, 150), WriteAndFindHead().placeOnStage.center);

        ButtonComponent WriteAndFindHead()
        {
            Say("Hello!");
            Wait(() => WindowSystem.IsOpen<FloatingFriendScreen>());
            Run(1);
            return WindowSystem.Find<FloatingFriendScreen>()!.FindInChildren<ButtonComponent>()!;
        }
    }

    /// <summary>Notices use the same key, so a question has priority, and in a text field the key still types its letter.</summary>
    [Fact]
    public void KeysAndGamepadsOpenTheConversationOfThePortrait()
    {
        calls.Call(room);
        WindowSystem.Show<CreditsScreen>();
        Run(1);
        driver.Key(Key.N);
        LeaveTalk();
        driver.PressPad(PadButton.Back);
        LeaveTalk();

        NotificationsManager.AddNew(new NotificationGameRequest(new(), watches: false));
        driver.PressPad(PadButton.Back);
        Assert.IsNotType<ChatScreen>(WindowSystem.Current);
        NotificationsManager.Remove(_ => true);
        var field = WindowSystem.Show<InputFieldScreen>()!;
        Run(1);
        driver.Click(field.Get<InputFieldComponent>()!);
        driver.Key(Key.N);
        Assert.Same(field, WindowSystem.Current);

        void LeaveTalk()
        {
            Assert.IsType<ChatScreen>(WindowSystem.Current);
            WindowSystem.Current.Hide();
            Run(1);
        }
    }

    [Fact]
    public void MutingFriendEndsCall()
    {
        calls.Call(room);
        Pretend(friendId, ChatCommand.VoiceAccept);
        Wait(() => calls.isTalking);
        ChatManager.instance.SetMuted(friendId, isMuted: true);
        Wait(() => !recording.isOpen);
        Assert.Null(calls.room);
    }

    [Fact]
    public void MutedFriendIsListedOnlyAsMuted()
    {
        ChatManager.instance.SetMuted(friendId, isMuted: true);
        Wait(() => ChatManager.instance.talks.muted.Length == 1);
        Assert.Empty(ChatManager.instance.talks.friends);
        ChatManager.instance.SetMuted(friendId, isMuted: false);
        Wait(() => ChatManager.instance.talks.friends.Any());
    }

    /// <summary>Otherwise anyone could listen in. This test server forwards messages with a forged sender.</summary>
    [Fact]
    public void AForgedMessageDoesntTurnOnTheMicrophone()
    {
        Pretend(friendId, ChatCommand.VoiceAccept);
        Pretend(friendId, ChatCommand.VoiceStart);
        Pretend(friendId, ChatCommand.VoiceAccept);
        Pretend(player.serverUserId, ChatCommand.VoiceAccept); // accepted in another copy of the game
        Run(1);
        Assert.Equal((false, false), (calls.isTalking, recording.isOpen));
    }

    /// <summary>Any data can arrive instead of speech.</summary>
    [Fact]
    public void InvalidVoiceDataIsIgnored()
    {
        calls.Call(room);
        Pretend(friendId, ChatCommand.VoiceAccept);
        Wait(() => calls.isTalking);
        var random = new Random(1);
        for (var i = 0; i < 5000; i++)
        {
            var bytes = new byte[random.Next(0, 450)];
            random.NextBytes(bytes);
            Send(MessageName.OnVoiceChat, new ChatMsgVoice { room = room, senderId = friendId, dataStr = Convert.ToBase64String(bytes) });
        }
        Send(MessageName.OnVoiceChat, new ChatMsgVoice { room = room, senderId = friendId, dataStr = "no Base64" });
        Run(0.1f);
        Assert.All(recording.played, frame => Assert.True(frame.All(float.IsFinite)));
    }

    /// <summary>Lets the friend have sent this many messages.</summary>
    private void RememberUpTo(int count)
    {
        while (mark < count) server.Remember(new() { room = room, senderId = friendId, mark = ++mark, msg = $"Line {mark}" });
    }

    private string[] Read() => [.. ChatManager.instance.talks.Get(room).lines.Select(entry => entry.message.msg!)];

    private void Pretend(long sender, string text)
        => Send(MessageName.OnMsg, new ChatMsg { room = room, senderId = sender, msg = text, mark = ++mark, number = mark });

    private void Send(string name, ModelTO record) => clients[^1].Send(new(name, JSON.Serialize(record)));

    [Fact]
    public void StoredChatMessagesAreLimited()
    {
        var conversation = ChatManager.instance.talks.Get("many");
        for (var i = 1; i <= 11_000; i++)
            clients[^1].Send(new(MessageName.OnMsg, JSON.Serialize(new ChatMsg { room = i % 2 == 0 ? "many" : $"room {i}", number = i, mark = i })));
        Wait(() => ChatManager.instance.talks.Get("many") != conversation);
        Assert.InRange(conversation.lines.Count, 3000, 5499);
        Wait(() => ChatManager.instance.talks.friends.Any());
    }

    private void Say(string text) => friend.SendData(new(MessageName.OnMsg, JSON.Serialize(new ChatMsg { room = room, msg = text, mark = ++mark })));

    private IEnumerable<Message> Receive(string name)
    {
        while (friend.TryReceive(out var message, out _)) received.Add(message);
        return received.Where(message => message.func == name);
    }

    private void Wait(Func<bool> hasHappened)
    {
        for (var frames = 0; !hasHappened(); frames++)
        {
            Assert.True(frames < 10_000, "It doesn't happen");
            Run(0.02f);
            Thread.Sleep(1); // the server runs on its own threads
        }
    }

    private void Run(float seconds)
    {
        for (var time = 0f; time < seconds; time += 0.02f)
        {
            driver.Run(0.02f);
            MatchConnectionManager.instance.UpdateTick(0.02f);
            ChatManager.instance.UpdateTick(0.02f);
        }
    }

    private void Accept(AcceptedLocalClient client)
    {
        clients.Add(client);
        server.Accept(client);
    }

    /// <summary>A microphone that records a single note.</summary>
    private sealed class Recording : IVoiceChatDevice
    {
        private int time;

        public readonly List<float[]> played = [];

        public bool isOpen { get; private set; }
        public bool isListening { get; set; }

        public bool Open() => isOpen = true;

        public void Close() => isOpen = false;

        /// <summary>Returns samples once per frame, then none.</summary>
        public int ReadSamples(Span<float> samples)
        {
            var length = int.Min(samples.Length, time % 2 == 0 ? 300 : 0);
            for (var i = 0; i < length; i++) samples[i] = 0.5f * MathF.Sin((time * 150 + i) * 0.15f);
            time++;
            return length;
        }

        public void Play(ReadOnlySpan<float> samples) => played.Add(samples.ToArray());
    }
}
