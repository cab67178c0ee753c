/*
 * Sets up rooms in many states for the gallery, each scene under its own path. Most call
 * SampleRoom.Show, which signs in a sample account, opens the room's screen and leaves the room in
 * the static property shown. A scene can then vary it by filling it with a changed copy of its
 * matchingResult, or open a further screen above it. This order matters, because shown holds the
 * new room only after Show has returned. Scenes for two players, for the map chooser and for the
 * list of rooms open their screens without shown.
 */
using KX;
using Stage.Drawing;
using Stage.Scene;
using Stage.Windows;
using VL2.Database;
using VL2.Database.Managers;
using VL2.Database.Map;
using VL2.Gallery;
using VL2.Gallery.Scenes;
using VL2.Gameplay;
using VL2.Gameplay.Modules.Mods;
using VL2.People.Scenes;
using VL2.Profiles;
using VL2.ServerApi;
using static VL2.Managers.Multiplayer.Matching;
using static VL2.Matches.Scenes.SampleRoom;

namespace VL2.Matches.Scenes;

/// <summary>Gallery scenes of rooms, with sample data in place of a server.</summary>
internal static class RoomScenes
{
    /// <summary>
    /// Ids of people who aren't at this machine. They are positive, so they can't meet the ids of
    /// SampleRoom.Computer, which are negative.
    /// </summary>
    private const long Guest = 1234, Invited = 1235;

    /// <summary>A full room as its host sees it. One player isn't ready yet.</summary>
    [GalleryScene("screens/room")]
    public static Node ShowFull(Pictures pictures)
        => Show(pictures, "market-cross", host: LocalPlayerIds.UserId, Person(LocalPlayerIds.UserId, "Mighty Hedgehog", 1, isReady: true),
            Person(Guest, "Ludmila", 3), Computer(2), Computer(4));

    /// <summary>A room for eight with three people, four computer players and a free seat.</summary>
    [GalleryScene("screens/room/eight")]
    public static Node ShowEight(Pictures pictures)
        => Show(pictures, "eight-lanterns", host: LocalPlayerIds.UserId, Person(LocalPlayerIds.UserId, "Mighty Hedgehog", 1, isReady: true),
        Person(Guest, "Ludmila", 3, isReady: true), Person(Invited, "Wilhelmina-Charlotte", 2, isReady: true), Computer(4), Computer(5), Computer(6),
        Computer(7));

    /// <summary>
    /// A new room with only its host. Describe turns the places without a given person into free
    /// seats, and other scenes build on this one to fill them or to invite spectators.
    /// </summary>
    [GalleryScene("screens/room/new")]
    public static Node ShowNew(Pictures pictures)
        => Show(pictures, "two-fords", host: LocalPlayerIds.UserId, Person(LocalPlayerIds.UserId, "Mighty Hedgehog", 1));

    /// <summary>A room with an invited player, who arrives two seconds later.</summary>
    [GalleryScene("screens/room/invited")]
    public static Node Invite(Pictures pictures)
    {
        // Somebody who is only invited has no user yet; the seat carries just the invited fields
        // of custom. The id is the one under which the person arrives below.
        var asked = new PlayerConnectionInfo
        {
            custom = new()
            {
                invitedUserId = Invited, invitedUsername = "Old Tom", invitedPremiumFlag = true, invitedAvatarIndex = 2, invitedAvatarBorderIndex = 1,
                invitedTimeLeft = 30_000,
            }
        };
        var background = Show(pictures, "two-fords", host: LocalPlayerIds.UserId, Person(LocalPlayerIds.UserId, "Mighty Hedgehog", 1), asked);
        // Kept in a local variable, because the callback runs later and shown may belong to
        // another scene by then.
        var room = shown!;
        // The whole result is described again rather than changed: at index 1 a person with the
        // invited id takes the place of the invitation.
        Coroutines.RunWaitSeconds(() =>
            room.Fill(Describe(room, "two-fords", LocalPlayerIds.UserId, Person(LocalPlayerIds.UserId, "Mighty Hedgehog", 1),
                Person(Invited, "Old Tom", 4))), 2);
        return background;
    }

    /// <summary>Another host's room for two against two, with spectators.</summary>
    [GalleryScene("screens/room/guest")]
    public static Node ShowAsGuest(Pictures pictures)
    {
        var background = Show(pictures, "frozen-ring", host: Guest, Person(Guest, "Ludmila", 2, isReady: true),
            Person(LocalPlayerIds.UserId, "Mighty Hedgehog", 1), Computer(3), Computer(4));
        // The copy keeps map, seats and owner from Show and changes only what Describe doesn't
        // set. The special parameters start from those of the map, and two of them are altered, so
        // the page has differences to show.
        var state = shown!.matchingResult with
        {
            mode = Mode.COOP,
            spectators = [new() { id = 77, name = "Quiet Storm" }, new() { id = 78, name = "Old Tom" }],
            specialParameters = new(MapScenes.Find("frozen-ring")) { mapSeason = MapSeason.Summer, heroEqualsLevel = true },
        };
        shown.Fill(state);
        return background;
    }

    /// <summary>A room with the host's own map, which others can save.</summary>
    [GalleryScene("screens/room/own-map")]
    public static Node ShowMapOfHost(Pictures pictures)
    {
        // The title, description and pack are overwritten below, so this works on an instance of
        // its own and leaves the map that other scenes find unchanged.
        var map = DataAsset.Instantiate(MapScenes.Find("blossom-pass"));
        map.title = "Ludmila's garden";
        map.description = "";
        // Written after the title and the description were set, so that the pack contains them.
        map.pack = new(RecordWriter.Write(map), []);
        // The pack is remembered before the room refers to it by its mark.
        DatabaseManager.instance.packs.Remember(map);
        var background = Show(pictures, "blossom-pass", host: Guest,
            Person(Guest, "Ludmila", 2, isReady: true), Person(LocalPlayerIds.UserId, "Mighty Hedgehog", 1));
        // Show knows the map only by name and describes the usual one. Adding the mark of the pack
        // is what points the room to the host's version.
        shown!.Fill(shown.matchingResult with { pack = map.pack.mark });
        return background;
    }

    /// <summary>A room with two computer players who bring special rules.</summary>
    [GalleryScene("screens/room/neighbours")]
    public static Node ShowNeighbours(Pictures pictures)
        => Show(pictures, "market-cross", host: LocalPlayerIds.UserId, Person(LocalPlayerIds.UserId, "Mighty Hedgehog", 1, isReady: true),
            Person(Guest, "Ludmila", 3), Neighbour("bots/gravekeeper"), Neighbour("bots/tinker"));

    /// <summary>
    /// The choice of somebody for a free seat. ShowNew passes one person, so the places after the
    /// first are free, and the sample friends are added before the seat is pressed.
    /// </summary>
    [GalleryScene("screens/room/invite")]
    public static Node ChooseSomebody(Pictures pictures)
    {
        var land = ShowNew(pictures);
        land.Add(FriendScenes.Meet());
        WindowSystem.Find<CustomRoomScreen>()!.PressSeat(1);
        return land;
    }

    /// <summary>
    /// The invitation of spectators, opened over a new room. ShowNew must come first, since it sets
    /// the room that the screen receives.
    /// </summary>
    [GalleryScene("screens/room/watcher")]
    public static Node AskToWatch(Pictures pictures)
    {
        var land = ShowNew(pictures);
        WindowSystem.Show<SpectatorInviteScreen>(screen => screen.OnParametersPass(shown!));
        return land;
    }

    /// <summary>The special rules of a match among friends, including the tournament rules.</summary>
    [GalleryScene("screens/room/options")]
    public static Node ChooseRules(Pictures pictures)
    {
        var land = ShowFull(pictures);
        // Both values are needed: the settings read the banned maps only while
        // useCustomTournamentConfig is true and the configuration isn't null.
        shown!.Fill(shown.matchingResult with
        {
            useCustomTournamentConfig = true,
            customTournamentConfig = new()
            {
                bannedMapIds = [MapScenes.Find("thunder-heath").mapId, MapScenes.Find("gale-crown").mapId], bannedHeroIds = [3, 5],
            },
        });
        // Single throws unless the screen holds exactly one RoomSettingsComponent. ShowOptions
        // reads the room and map that SetInfo has stored, so the room's screen has to be open and
        // filled by now.
        WindowSystem.Find<CustomRoomScreen>()!.FindAllInChildren<RoomSettingsComponent>().Single().ShowOptions();
        return land;
    }

    /// <summary>
    /// The details of another player's seat, seen by the host. The id must belong to somebody in
    /// the room, and ShowFull seats Ludmila under Guest.
    /// </summary>
    [GalleryScene("screens/room/seat")]
    public static Node TouchSeat(Pictures pictures)
    {
        var land = ShowFull(pictures);
        WindowSystem.Show<RoomMemberScreen>(screen => screen.OnParametersPass(shown!, Guest));
        return land;
    }

    /// <summary>A room with three players at this machine and one remote player.</summary>
    [GalleryScene("screens/room/sofa")]
    public static Node ShowLocalPlayers(Pictures pictures)
    {
        // Two guests and the player make three people at this machine; the guests' seats below use
        // the ids 1 and 2 of LocalPlayerIds. The room becomes a child of the guests' node, so
        // returning that node is enough.
        var guests = new SampleLocalPlayers(2);
        guests.Add(Show(pictures, "market-cross", host: LocalPlayerIds.UserId, Person(LocalPlayerIds.UserId, "Mighty Hedgehog", 1),
            Person(LocalPlayerIds.GetId(1), "Mighty Hedgehog 2", 2), Person(LocalPlayerIds.GetId(2), "Mighty Hedgehog 3", 4),
            Person(Guest, "Ludmila", 3)));
        return guests;
    }

    /// <summary>Another host's room, in which the player has pressed the seat of their own guest.</summary>
    [GalleryScene("screens/room/own-guest")]
    public static Node TouchOwnGuest(Pictures pictures)
    {
        // One guest, whose seat below has the id that is then passed to the member screen. Here
        // the guests' node is added to the room's background, which is returned.
        var guests = new SampleLocalPlayers(1);
        var background = Show(pictures, "market-cross", host: Guest, Person(Guest, "Ludmila", 3), Person(LocalPlayerIds.UserId, "Mighty Hedgehog", 1),
            Person(LocalPlayerIds.GetId(1), "Mighty Hedgehog 2", 2));
        background.Add(guests);
        WindowSystem.Show<RoomMemberScreen>(screen => screen.OnParametersPass(shown!, LocalPlayerIds.GetId(1)));
        return background;
    }

    /// <summary>
    /// The choice of a hero in a full room without tournament rules, so no hero is banned.
    /// </summary>
    [GalleryScene("screens/room/hero")]
    public static Node ChooseHero(Pictures pictures)
    {
        var land = ShowFull(pictures);
        WindowSystem.Show<RoomHeroScreen>(screen => screen.OnParametersPass(pictures, shown!));
        return land;
    }

    /// <summary>The choice of another hero, because the tournament rules forbid the player's hero.</summary>
    [GalleryScene("screens/room/other-hero")]
    public static Node ChooseOtherHero(Pictures pictures)
    {
        // The ban is in the room before the hero screen opens, so the screen starts with the
        // player's hero already forbidden.
        var land = ShowOtherHeroNeeded(pictures);
        WindowSystem.Show<RoomHeroScreen>(screen => screen.OnParametersPass(pictures, shown!));
        return land;
    }

    /// <summary>
    /// A room whose tournament rules ban the hero the player leads with. ChooseOtherHero opens the
    /// hero screen on top of it.
    /// </summary>
    [GalleryScene("screens/room/needs-hero")]
    public static Node ShowOtherHeroNeeded(Pictures pictures)
    {
        var land = ShowFull(pictures);
        // The leader is read after ShowFull, which signs in the sample account, so the ban meets
        // the hero of that account.
        shown!.Fill(shown.matchingResult with
        {
            useCustomTournamentConfig = true,
            customTournamentConfig = new() { bannedHeroIds = [HeroesManager.instance.leader.clientId, 5] },
        });
        return land;
    }

    /// <summary>A room for two in which the friend is ready and waits for the player.</summary>
    [GalleryScene("screens/room/two")]
    public static Node GetReady(Pictures pictures) => ShowTwo(pictures, Person(Guest, "Ludmila", 3, isReady: true));

    /// <summary>A room for two with a friend who was just invited.</summary>
    [GalleryScene("screens/room/two/asked")]
    public static Node AwaitFriend(Pictures pictures) => ShowTwo(pictures, new()
    {
        custom = new()
        {
            invitedUserId = Invited, invitedUsername = "Old Tom", invitedAvatarIndex = 2, invitedAvatarBorderIndex = 1, invitedTimeLeft = 30_000,
        },
    });

    /// <summary>
    /// The map chooser on its own, without a room behind it, which is why it signs in by itself.
    /// </summary>
    [GalleryScene("screens/room/maps")]
    public static Node ChooseMap(Pictures pictures)
    {
        AccountScenes.SignIn();
        // The fifth argument names what stands in the way of a map: a map for four gives null and
        // has no obstacle, while a map for two gives a function that returns the reason. The
        // chosen map is ignored.
        WindowSystem.Show<MapsChooserScreen>(screen => screen.OnParametersPass(
            pictures, MapScenes.Find("two-fords"), ModType.KingOfTheHill, [], map => map.players!.Length > 2 ? null : () => "Only for 2", _ => { }));
        return new SceneBackground();
    }

    /// <summary>The list of rooms with some entries.</summary>
    [GalleryScene("screens/rooms")]
    public static Node ShowAll(Pictures pictures)
    {
        // ShowNone opens the screen first; the samples then replace its list.
        var land = ShowNone(pictures);
        // The three entries cover the three states of a button: index 0 has two free seats, index
        // 1 is full, and index 2 is playing.
        WindowSystem.Find<RoomsScreen>()!.Show([.. new[] { "market-cross", "gale-crown", "two-fords" }.Select((map, i)
            => new OpenRoomsTO.RoomTO
            {
                roomId = i, hostName = new[] { "Ludmila", "Old Tom", "Quiet Storm" }[i], hostAvatarIndex = i + 1, mapId = MapScenes.Find(map).mapId,
                freeSeats = i == 0 ? 2 : 0, isPlaying = i == 2,
            })]);
        return land;
    }

    /// <summary>
    /// The list of rooms without entries from a server. OnInit fills it with an empty array, and
    /// ShowAll adds its samples afterwards.
    /// </summary>
    [GalleryScene("screens/rooms/none")]
    public static Node ShowNone(Pictures pictures)
    {
        MenuScenes.SignIn(exp: 9400, heroes: 6, chests: 0);
        WindowSystem.Show<RoomsScreen>(screen => screen.OnParametersPass(pictures));
        return new SceneBackground();
    }
}
