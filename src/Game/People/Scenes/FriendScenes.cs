using Stage.Drawing;
using Stage.Scene;
using Stage.Texts;
using Stage.Windows;
using VL2.Gallery;
using VL2.Gallery.Scenes;
using VL2.Profiles;
using VL2.ServerApi;
using static VL2.ServerApi.FriendListTO;

namespace VL2.People.Scenes;

/// <summary>The page of friends, and the page with the player's invitation link.</summary>
internal static class FriendScenes
{
    private static readonly (string en, string ru, FriendConnection connection, OnlineState state, long room)[] all =
    [
        ("Brave Badger", "Храбрый Барсук", FriendConnection.BtoA, OnlineState.Online, 0),
        ("Sleepy Otter", "Сонная Белка", FriendConnection.Both, OnlineState.Online, 4711),
        ("Mighty Hedgehog", "Могучий Ёжик", FriendConnection.Both, OnlineState.Online, 0),
        ("Ludmila", "Людмила", FriendConnection.Both, OnlineState.Playing, 0),
        ("Quick Snail", "Быстрая Улитка", FriendConnection.Both, OnlineState.OnlineAndAway, 0),
        ("Grumpy Goose", "Ворчливый Гусь", FriendConnection.AtoB, OnlineState.Offline, 0),
        ("Honest Fox", "Честная Лиса", FriendConnection.Both, OnlineState.Offline, 0),
        ("Tiny Giant", "Крошечный Великан", FriendConnection.Both, OnlineState.Offline, 0),
    ];

    [GalleryScene("screens/friends")]
    public static Node Open(Pictures pictures) => Open(pictures, [.. all.Select(Describe)]);

    /// <summary>The page of a player who has only computer players as friends.</summary>
    [GalleryScene("screens/friends/none")]
    public static Node OpenAlone(Pictures pictures) => Open(pictures, []);

    /// <summary>Search results. Available players can be invited immediately.</summary>
    [GalleryScene("screens/friends/found")]
    public static Node OpenFound(Pictures pictures)
    {
        var land = Open(pictures, []);
        WindowSystem.Find<FriendsScreen>()!.Show([.. all.Select((friend, index) =>
        {
            var person = new UserProfile();
            person.SetInfo(Describe(friend with { connection = FriendConnection.None, room = 0 }, index));
            return person;
        })]);
        return land;
    }

    /// <summary>The page of a player who hosts a server that others in the network can use.</summary>
    [GalleryScene("screens/friends/home")]
    public static Node OpenHome(Pictures pictures)
    {
        var hostedFriends = new HostedFriends();
        var stranger = all[0] with { connection = FriendConnection.None };
        var land = Open(pictures, [Describe(stranger, 7), .. all.Skip(2).Take(2).Select(Describe)]);
        land.Add(hostedFriends);
        return land;
    }

    /// <summary>The invitation link. Two friends have used it, and one of them has stayed.</summary>
    [GalleryScene("screens/friends/invite")]
    public static Node OpenInvitation(Pictures pictures) => OpenInvitation(pictures, 1, [.. all.Skip(2).Take(2).Select(Describe)]);

    [GalleryScene("screens/friends/invite/none")]
    public static Node OpenFirstInvitation(Pictures pictures) => OpenInvitation(pictures, 0, []);

    /// <summary>Gives the player some friends until the returned node is destroyed.</summary>
    internal static Node Meet() => new SampleFriends([.. all.Select(Describe)]);

    private static Node OpenInvitation(Pictures pictures, int stay, FriendItem[] friends)
    {
        var land = MenuScenes.OpenGrown(pictures);
        WindowSystem.Show<InviteFriendsScreen>();
        WindowSystem.Find<InviteFriendsScreen>()!.Show("velmora://invite/482913650193847562", new()
        {
            items = [.. new[] { 1, 3, 5 }.Select((count, index) => new DeepLinkRewardsResponseTO.Reward
            {
                index = index, requiredCount = count, cargo = GiftKinds.Make(GiftType.Trophy, 21 + index, 1), isAvailable = stay >= count,
                isCollected = stay > count,
            })],
            invitedCount = stay,
            stayingCount = stay,
            friends = friends,
        });
        return land;
    }

    private static Node Open(Pictures pictures, FriendItem[] friends)
    {
        var land = MenuScenes.OpenGrown(pictures);
        land.Add(new SampleFriends(friends));
        WindowSystem.Show<FriendsScreen>();
        return land;
    }

    private static FriendItem Describe((string en, string ru, FriendConnection connection, OnlineState state, long room) friend, int index) => new()
    {
        userId = 2000 + index,
        name = Localization.language == "ru" ? friend.ru : friend.en,
        avatarIndex = 1 + index,
        avatarBorderIndex = 1 + index % 4,
        leagueIndex = 6 - index % 7,
        connectionType = (byte)friend.connection,
        state = (byte)friend.state,
        room = friend.room,
    };

    /// <summary>Gives the player these friends until the node is destroyed.</summary>
    private sealed class SampleFriends : Node
    {
        public SampleFriends(FriendItem[] friends) => FriendsManager.instance.Take(friends);

        protected override void OnDestroyed() => FriendsManager.instance.Take([]);
    }
}
