/*
 * Makes rooms that look as if a server had filled them. Describe turns a map and some seats into a
 * matching result, and Person, Computer and Neighbour make the seats. Show and ShowTwo sign in a
 * sample account, create a Room, fill it with such a result and open the screen for it. Show also
 * keeps its room in shown, where scenes pick it up to change it afterwards.
 */
using Stage.Drawing;
using Stage.Windows;
using VL2.Chat.Scenes;
using VL2.Database;
using VL2.Database.Managers;
using VL2.Gallery;
using VL2.Gallery.Scenes;
using VL2.Gameplay;
using VL2.Managers;
using VL2.Managers.Multiplayer;
using VL2.Managers.Rooms;
using VL2.Online;
using static VL2.Managers.Multiplayer.Matching;

namespace VL2.Matches.Scenes;

/// <summary>Creates rooms with players for gallery scenes.</summary>
internal static class SampleRoom
{
    /// <summary>
    /// The room of the latest call to Show. It is null before the first one, and ShowTwo leaves it
    /// alone.
    /// </summary>
    public static Room? shown { get; private set; }

    public static SceneBackground ShowTwo(Pictures pictures, PlayerConnectionInfo friend)
    {
        MenuScenes.SignIn(exp: 9400, heroes: 6, chests: 0);
        // The room's id must consist of digits, because Describe parses it as a number.
        var room = new Room(MatchConnectionManager.instance.server, new() { roomId = "482913650", userId = LocalPlayerIds.UserId });
        // Describe makes a custom room, so the matcher is replaced to turn it into a match for two
        // against two.
        room.Fill(Describe(room, "two-fords", LocalPlayerIds.UserId, Person(LocalPlayerIds.UserId, "Mighty Hedgehog", 1), friend) with
        {
            matcher = (int)BattleType.Unranked2x2,
        });
        WindowSystem.Show<Match2x2PopupScreen>(screen => screen.OnParametersPass(pictures));
        // The popup must be open already, since Find looks for it among the windows and the room
        // is handed to it directly.
        WindowSystem.Find<Match2x2PopupScreen>()!.Enter(room);
        return new();
    }

    public static SceneBackground Show(Pictures pictures, string map, long host, params PlayerConnectionInfo[] seats)
    {
        MenuScenes.SignIn(exp: 9400, heroes: 6, chests: 0);
        var background = new SceneBackground();
        background.Add(ChatScenes.Meet());
        // Assigned before it is filled, because Describe reads the id of the room. The screen
        // opens last and so finds complete data.
        shown = new(MatchConnectionManager.instance.server, new() { roomId = "482913650", userId = LocalPlayerIds.UserId });
        shown.Fill(Describe(shown, map, host, seats));
        WindowSystem.Show<CustomRoomScreen>(screen => screen.OnParametersPass(pictures, shown));
        return background;
    }

    /// <summary>
    /// Reads only the id of the room and doesn't fill it; the caller does that. Each place of the
    /// map gets one seat in the given order. On a map for four, two given seats take indexes 0 and
    /// 1, while 2 and 3 stay free. Seats beyond the number of places are dropped.
    /// </summary>
    public static Result Describe(Room room, string map, long host, params PlayerConnectionInfo[] seats)
    {
        var header = MapScenes.Find(map);
        return new()
        {
            mapId = header.mapId, roomId = long.Parse(room.id), gameOwnerId = host, matcher = (int)BattleType.Custom, winMode = header.defaultMode,
            players = header.players!.Length,
            room = new(),
            connectedPlayers = [.. header.players.Select((place, index) =>
            {
                var seat = seats.ElementAtOrDefault(index) ?? new() { custom = new() };
                // Colour and team always come from the place on the map. They are written into the
                // seat object that was passed in, so each call should get new seats.
                seat.info = new() { color = place.player!.color, team = place.team };
                return seat;
            })],
        };
    }

    /// <summary>
    /// Hero 3 also gives its player the premium look, so scenes show both kinds of names without
    /// another parameter.
    /// </summary>
    public static PlayerConnectionInfo Person(long id, string name, int hero, bool isReady = false)
        => new()
        {
            user = new() { id = id, name = name, premiumFlag = hero == 3, hero = new() { clientId = hero } }, custom = new() { isReady = isReady },
        };

    /// <summary>
    /// Starts as a computer player with the hero of the bot friend, then takes over that friend's
    /// id and name. The name must exist in the database, as the result of the search is used
    /// without a check.
    /// </summary>
    public static PlayerConnectionInfo Neighbour(string name)
    {
        var botFriend = DatabaseManager.GetFilteredFirst<BotFriendInfo>(info => info.name == name)!;
        var seat = Computer(botFriend.heroInfo!.clientId);
        seat.user.id = botFriend.userId;
        seat.user.name = BotFriends.Translate(botFriend.userId, "");
        return seat;
    }

    /// <summary>
    /// The id is the negative hero number: hero 4 gives -4 and "Miller 4". Computer players in one
    /// room therefore need different heroes to have different ids. They are always ready, so only
    /// people can keep a room waiting.
    /// </summary>
    public static PlayerConnectionInfo Computer(int hero)
        => new()
        {
            isBot = true, user = new() { id = -hero, name = $"Miller {hero}", hero = new() { clientId = hero } },
            custom = new() { isReady = true, complexity = AIComplexity.Normal },
        };
}
