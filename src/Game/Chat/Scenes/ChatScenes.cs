using Stage.Drawing;
using Stage.Scene;
using Stage.Sounds;
using Stage.Texts;
using Stage.Windows;
using VL2.Database;
using VL2.Database.Managers;
using VL2.Gallery;
using VL2.Gallery.Scenes;
using VL2.Heroes.Scenes;
using VL2.Profiles;
using VL2.ServerApi;

namespace VL2.Chat.Scenes;

/// <summary>Chats and calls in different states.</summary>
internal static class ChatScenes
{
    private const long Player = 1, Mira = 5, Otto = 12, Plum = 14;

    private static readonly string withMira = ChatRoomName.OfPair(Player, Mira);

    [GalleryScene("screens/chat")]
    public static Node Open(Pictures _) => Open(withMira);

    [GalleryScene("screens/chat/everybody")]
    public static Node OpenCommon(Pictures _) => Open(ChatRoomName.Common);

    [GalleryScene("screens/chat/empty")]
    public static void OpenEmpty()
    {
        AccountScenes.SignIn();
        ChatScreen.Open(ChatRoomName.Common);
    }

    [GalleryScene("screens/chat/speaker")]
    public static Node OpenSpeaker(Pictures _)
    {
        var people = Open(withMira);
        ChatMemberScreen.Open(Mira, Say("Mira", "Мира"), isPremium: true);
        return people;
    }

    /// <summary>A message from a neighbour.</summary>
    [GalleryScene("screens/chat/neighbour")]
    public static Node OpenNeighbour(Pictures _)
    {
        AccountScenes.SignIn();
        var people = Meet();
        var botFriend = DatabaseManager.GetFilteredFirst<BotFriendInfo>(info => info.name == "bots/tinker")!;
        ChatManager.instance.SendBotMessage(botFriend, "Neighbours|Tinker|FirstDefeat");
        ChatScreen.Open(ChatRoomName.OfPair(Player, botFriend.userId));
        return people;
    }

    [GalleryScene("screens/chat/call")]
    public static Node Call(Pictures _)
    {
        var people = Open(withMira);
        people.Add(BeginCall());
        return people;
    }

    /// <summary>A call without access to a microphone.</summary>
    [GalleryScene("screens/chat/call-silent")]
    public static Node Listen(Pictures _)
    {
        var people = Open(withMira);
        people.Add(BeginCall(hasMicrophone: false));
        return people;
    }

    /// <summary>The player uses another page during a call.</summary>
    [GalleryScene("screens/chat/call-elsewhere")]
    public static Node TalkElsewhere(Pictures pictures)
    {
        var page = BagScenes.Open(pictures);
        page.Add(Meet());
        page.Add(BeginCall());
        WindowSystem.Show<FloatingFriendScreen>();
        return page;
    }

    /// <summary>A friend has written while the player uses another page.</summary>
    [GalleryScene("screens/chat/news-elsewhere")]
    public static Node HearElsewhere(Pictures pictures)
    {
        var page = BagScenes.Open(pictures);
        page.Add(Meet());
        WindowSystem.Show<FloatingFriendScreen>();
        return page;
    }

    /// <summary>The chat with a former friend.</summary>
    [GalleryScene("screens/chat/closed")]
    public static Node OpenClosed(Pictures _)
    {
        var people = Open(withMira);
        FriendsManager.instance.Take([]);
        ChatManager.instance.Handle(new RoomsList());
        return people;
    }

    [GalleryScene("screens/chat/called")]
    public static Node BeCalled(Pictures _)
    {
        var people = Open(withMira);
        Answer(ChatCommand.VoiceStart);
        return people;
    }

    [GalleryScene("screens/chat/share")]
    public static Node Share(Pictures _)
    {
        AccountScenes.SignIn();
        var people = Meet();
        ShareScreen.Open(ChatCommand.Show(ChatCommand.Replay, 4711));
        return people;
    }

    /// <summary>Adds friends with chats. They exist as long as the returned node.</summary>
    internal static Node Meet()
    {
        var people = new TalkingPeople();
        Talk();
        return people;
    }

    /// <summary>Starts a call with one of the friends.</summary>
    /// <returns>The simulated microphone, which must exist during the call.</returns>
    internal static Node BeginCall(bool hasMicrophone = true)
    {
        var microphone = new Microphone(hasMicrophone);
        ChatManager.instance.calls.Start(withMira);
        Answer(ChatCommand.VoiceAccept);
        return microphone;
    }

    private static Node Open(string room)
    {
        AccountScenes.SignIn();
        var people = Meet();
        ChatScreen.Open(room);
        return people;
    }

    private static string Say(string english, string russian) => Localization.language == "ru" ? russian : english;

    private static void Answer(string command)
        => ChatManager.instance.Handle(new ChatMsg
        {
            number = 100, mark = 100, room = withMira, senderId = Mira, sender = Say("Mira", "Мира"), avatarIndex = 2, avatarBorderIndex = 2,
            msg = command, ts = 1_780_005_000,
        });

    private static void Talk()
    {
        var mira = Say("Mira", "Мира");
        var otto = Say("Old Otto", "Старый Отто");
        var number = 0;
        ChatManager.instance.Handle(new RoomsList
        {
            muted = [new() { userId = 13, name = Say("Loud Lump", "Громкий Ком"), avatarIndex = 4, avatarBorderIndex = 1 }],
            list =
            [
                new() { room = withMira, userId = Mira, name = mira, premiumFlag = true, avatarIndex = 2, avatarBorderIndex = 2 },
                new() { room = ChatRoomName.OfPair(Player, Otto), userId = Otto, name = otto, avatarIndex = 3, avatarBorderIndex = 1 },
                new()
                {
                    room = ChatRoomName.OfPair(Player, Plum), userId = Plum, name = Say("Granny Plum", "Бабушка Слива"), avatarIndex = 6,
                    avatarBorderIndex = 3, isAdministrator = true,
                },
            ],
        });
        Add(withMira, Mira, mira, 2, 0, Say("Your goose was in my garden again.", "Твой гусь опять был у меня в огороде."));
        Add(withMira, Mira, mira, 2, 10,
            Say("She has eaten the lettuce, and then the sign that says whose lettuce it is.",
                "Гусь съел салат, а потом и табличку, где написано, чей это салат."));
        Add(withMira, Player, "", 5, 60, Say("She likes to read.", "Любит почитать."));
        Add(withMira, Mira, mira, 2, 4000, ChatCommand.Show(ChatCommand.Replay, 4711));
        Add(withMira, Mira, mira, 2, 4010,
            Say("Look how I lost my last tower. I still have to laugh.", "Смотри, как падает моя последняя башня. До сих пор смешно."));
        Add(withMira, Player, "", 5, 4100, ChatCommand.Show(ChatCommand.Map, 1));
        Add(withMira, Player, "", 5, 4110, Say("Tonight here? I bring soup.", "Сегодня вечером здесь? С меня суп."));
        Add(ChatRoomName.OfPair(Player, Otto), Otto, otto, 3, 3000, Say("Is anybody awake?", "Кто-нибудь не спит?"));
        Add(ChatRoomName.Common, Otto, otto, 3, 100, Say("Good evening, everybody!", "Всем доброго вечера!"));
        Add(ChatRoomName.Common, Mira, mira, 2, 130, Say("Who would like to play two against two?", "Кто хочет сыграть двое на двое?"));
        ChatManager.instance.Send(withMira, Say("And bread.", "И хлеб."));

        void Add(string room, long sender, string name, int avatar, long seconds, string text) => ChatManager.instance.Handle(new ChatMsg
        {
            number = ++number, mark = number, room = room, senderId = sender, sender = name, avatarIndex = avatar, avatarBorderIndex = 1, msg = text,
            premiumFlag = sender == Mira, ts = 1_780_000_000 + seconds,
        });
    }

    /// <summary>Simulates the friends while the node exists.</summary>
    private sealed class TalkingPeople : SceneBackground
    {
        /// <summary>Starts with one friend online.</summary>
        public TalkingPeople() => FriendsManager.instance.Take(
            [new() { userId = Mira, connectionType = (byte)FriendConnection.Both, state = (byte)OnlineState.Online }]);

        protected override void OnDestroyed()
        {
            ChatManager.instance.Destroy();
            FriendsManager.instance.Take([]);
        }
    }

    /// <summary>A simulated microphone that records nothing.</summary>
    private sealed class Microphone : Node, IVoiceChatDevice
    {
        private readonly bool canOpen;

        public Microphone(bool canOpen)
        {
            this.canOpen = canOpen;
            VoiceChatHardware.device = this;
        }

        public bool isListening { get; set; }

        public bool Open() => canOpen;

        public void Close() { }

        public int ReadSamples(Span<float> samples) => 0;

        public void Play(ReadOnlySpan<float> samples) { }

        protected override void OnDestroyed() => VoiceChatHardware.device = null;
    }
}
