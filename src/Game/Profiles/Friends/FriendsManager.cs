using System.Collections;
using KX;
using Stage.Input;
using Stage.Windows;
using VL2.Database;
using VL2.Database.Managers;
using VL2.Managers;
using VL2.Managers.Multiplayer;
using VL2.Online;
using VL2.ServerApi;
using VL2.UI;

namespace VL2.Profiles;

/// <summary>The player's friends and friend requests, and what friends are doing now.</summary>
public sealed class FriendsManager : BaseManager<FriendsManager>
{
    /// <summary>Seconds without input after which the player counts as away.</summary>
    private const double AwayDelay = 180;

    private readonly Dictionary<long, UserProfile> known = [];

    /// <summary>People whom the player has removed. If the player has withdrawn a friend request to them, it doesn't count as declined.</summary>
    private readonly HashSet<long> left = [];

    /// <summary>The player's state last sent to the server; online if nothing was sent since connecting.</summary>
    private OnlineState sentState;

    /// <summary>Whether a request for the friends list is running, and whether another one has to follow it.</summary>
    private bool isRequesting, isOutdated;

    /// <summary>The callbacks to call when the next request for the friends list has ended.</summary>
    private Action? waiting;
    private MultiplayerManager server => MatchConnectionManager.instance.server;

    /// <summary>Raised when friends, friend requests or the friends' states may have changed.</summary>
    public static event Action? onChanged;

    /// <summary>Raised when the player receives a friend request, and after each login for all requests that are still open.</summary>
    public static event Action<UserProfile>? onFriendRequest;

    /// <summary>Raised when a person has accepted the player's friend request.</summary>
    public static event Action<UserProfile>? onAccepted;

    /// <summary>Raised when a person has declined the player's friend request.</summary>
    public static event Action<UserProfile>? onDeclined;

    /// <summary>
    /// Returns the player's friends, and the senders and recipients of their open friend requests. On a server that runs inside a player's game,
    /// everybody else who is online there is included, too.
    /// </summary>
    public static IReadOnlyCollection<UserProfile> GetList() => instance.known.Values;

    /// <summary>The computer players in everybody's friends list.</summary>
    public static BotProfile[] GetBots() => [.. DatabaseManager.GetFiltered<BotFriendInfo>().Select(info => new BotProfile(info))];

    public static UserProfile? Find(long userId)
        => userId >= 0 ? instance.known.GetValueOrDefault(userId)
            : BotFriends.Find(userId) is { } bot ? new BotProfile(bot) : null;

    /// <summary>Returns what a person is doing now; offline for people who aren't in the player's friends list.</summary>
    public static OnlineState GetState(long userId) => Find(userId)?.state ?? OnlineState.Offline;

    /// <summary>Sends a friend request, or accepts one.</summary>
    public static void Add(long userId, Action? onSuccess = null, Action<Error>? onFailed = null)
    {
        instance.left.Remove(userId);
        NetworkManager.FriendAdd(userId, response => OnAnswer(response, onSuccess, onFailed));
    }

    /// <summary>Removes a friend, or cancels or declines a friend request.</summary>
    public static void Remove(long userId, Action? onSuccess = null, Action<Error>? onFailed = null)
    {
        instance.left.Add(userId);
        NetworkManager.FriendRemove(userId, response => OnAnswer(response, onSuccess, onFailed));
    }

    /// <summary>Searches for people by a part of their name. Those who are online come first.</summary>
    /// <param name="callback">Called with the people found, or with the error.</param>
    public static void Search(string name, Action<UserProfile[], Error?> callback)
        => NetworkManager.SearchUsers(name, response => callback([.. (response.data?.profiles ?? []).Select(Describe)], response.error));

    /// <summary>
    /// Requests the friends list from the server. Only one request runs at a time. If this is called during a request, another request follows, so
    /// that the answer is never older than the call.
    /// </summary>
    public static void Refresh(Action? callback = null)
    {
        instance.waiting += callback;
        instance.isOutdated = true;
        if (!instance.isRequesting) instance.Ask();
    }

    public override void OnCreate()
    {
        server.Subscribe(MessageName.Connected, () =>
        {
            sentState = OnlineState.Online;
            Refresh();
        });
        server.Subscribe(MessageName.UpdateProfile, () => Refresh());
        server.Subscribe(MessageName.onDisconnect, OnDisconnect);
        server.Subscribe<ChatOnStateList>(MessageName.OnStateList, OnStates);
    }

    /// <summary>Tells the server whether the player is away, in a match or searching for one, since friends see this state.</summary>
    public override void UpdateTick(float deltaTime)
    {
        var isBusy = server.match != null || WindowSystem.IsOpen<MatchScreen>();
        var state = LastInputDevice.idleTime > AwayDelay ? OnlineState.OnlineAndAway : isBusy ? OnlineState.OnlineAndBusy : OnlineState.Online;
        if (state == sentState || !server.isAccepted) return;
        sentState = state;
        server.Send(MessageName.SetState, new ChatSetState { state = (byte)state });
    }

    /// <summary>Requests the friends list after each login, including reconnects.</summary>
    public override IEnumerator InitializeAfterAuth(Action? callback)
    {
        known.Clear();
        left.Clear();
        onChanged?.Invoke(); // removes the notices of friend requests, because Refresh announces open requests again
        Refresh();
        return base.InitializeAfterAuth(callback);
    }

    protected override void OnDestroy()
    {
        onChanged = null;
        onFriendRequest = null;
        onAccepted = null;
        onDeclined = null;
    }

    private void Ask()
    {
        var callers = waiting;
        (isRequesting, isOutdated, waiting) = (true, false, null);
        NetworkManager.FriendGetAll(response =>
        {
            if (!Exists(_instance)) return;
            isRequesting = false;
            if (response.data?.list is { } list) Take(list);
            callers?.Invoke();
            if (isOutdated && !isRequesting) Ask();
        });
    }

    private static UserProfile Describe(FriendListTO.FriendItem item)
    {
        var person = new UserProfile();
        person.SetInfo(item);
        return person;
    }

    private static void OnAnswer(ResponseData<ModelTO> response, Action? onSuccess, Action<Error>? onFailed)
    {
        if (response.error is { } error) onFailed?.Invoke(error);
        else Refresh(onSuccess);
    }

    internal void Take(FriendListTO.FriendItem[] list)
    {
        var before = known.ToDictionary(person => person.Key, person => person.Value.friendConnectionType);
        var asked = known.Values.Where(person => person.friendConnectionType == FriendConnection.AtoB).ToArray();
        foreach (var gone in before.Keys.Except(list.Select(item => item.userId)))
            if (known.Remove(gone, out var person)) person.friendConnectionType = FriendConnection.None;
        foreach (var item in list) known.GetOrCreateValue(item.userId).SetInfo(item);
        onChanged?.Invoke();
        foreach (var person in known.Values.ToArray())
        {
            var earlier = before.GetValueOrDefault(person.serverUserId);
            if (person is { isFriendToMe: true, isFriend: false } && earlier == FriendConnection.None) onFriendRequest?.Invoke(person);
            if (person.isFriend && earlier == FriendConnection.AtoB) onAccepted?.Invoke(person);
        }
        foreach (var person in asked)
            if (known.GetValueOrDefault(person.serverUserId) is null or { friendConnectionType: FriendConnection.None }
                && !left.Remove(person.serverUserId)) onDeclined?.Invoke(person);
    }

    private void OnStates(ChatOnStateList news)
    {
        foreach (var item in news.list ?? [])
            if (Find(item.senderId) is { } person) person.SetState((OnlineState)item.state, long.TryParse(item.room, out var room) ? room : 0);
            else Refresh(); // a friend who isn't in our list of friends yet
        onChanged?.Invoke();
    }

    /// <summary>Shows all friends as offline, since their state is unknown without a connection.</summary>
    private void OnDisconnect()
    {
        foreach (var person in known.Values) person.SetState(OnlineState.Offline);
        onChanged?.Invoke();
    }
}
