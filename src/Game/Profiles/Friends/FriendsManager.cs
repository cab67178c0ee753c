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

/// <summary>
/// Knows the player's friends, who wants to be one, and what they do at this moment. The server tells each change, so nobody asks for it now and
/// then.
/// </summary>
public sealed class FriendsManager : BaseManager<FriendsManager>
{
    /// <summary>Seconds without a press after which nobody seems to sit here any more.</summary>
    private const double Patience = 180;

    private readonly Dictionary<long, UserProfile> known = [];

    /// <summary>People from whom the player has parted. When they go from the list, it isn't because they have said no.</summary>
    private readonly HashSet<long> left = [];

    /// <summary>What the player does, as the server has last heard it.</summary>
    private OnlineState toldState;

    /// <summary>Whether a question for the list is underway, and whether something has happened since that its answer may not know.</summary>
    private bool isAsking, isOutdated;

    /// <summary>Called with the answer to the next question.</summary>
    private Action? waiting;
    private MultiplayerManager server => LineManager.instance.server;

    /// <summary>Raised when somebody has come or gone, or does something else now.</summary>
    public static event Action? onChanged;

    /// <summary>
    /// Raised when somebody wants to be the player's friend. Those who have asked while the player was away are announced when the game starts.
    /// </summary>
    public static event Action<UserProfile>? onAsked;

    /// <summary>Raised when somebody whom the player has asked has said yes.</summary>
    public static event Action<UserProfile>? onAccepted;

    /// <summary>Raised when somebody whom the player has asked has said no.</summary>
    public static event Action<UserProfile>? onDeclined;

    /// <summary>The player's friends, those who have asked, and those who were asked.</summary>
    public static IReadOnlyCollection<UserProfile> GetList() => instance.known.Values;

    /// <summary>Computer players, who are everybody's friends.</summary>
    public static BotProfile[] GetBots() => [.. DatabaseManager.GetFiltered<BotFriendInfo>().Select(info => new BotProfile(info))];

    public static UserProfile? Find(long userId)
        => userId >= 0 ? instance.known.GetValueOrDefault(userId)
            : Neighbours.Find(userId) is { } bot ? new BotProfile(bot) : null;

    /// <summary>What somebody does at this moment. The game only knows it of friends.</summary>
    public static OnlineState GetState(long userId) => Find(userId)?.state ?? OnlineState.Offline;

    /// <summary>Asks somebody, or says yes to them.</summary>
    public static void Add(long userId, Action? onSuccess = null, Action<Error>? onFailed = null)
    {
        instance.left.Remove(userId);
        NetworkManager.FriendAdd(userId, answer => OnAnswer(answer, onSuccess, onFailed));
    }

    /// <summary>Ends a friendship, takes a question back, or says no to one.</summary>
    public static void Remove(long userId, Action? onSuccess = null, Action<Error>? onFailed = null)
    {
        instance.left.Add(userId);
        NetworkManager.FriendRemove(userId, answer => OnAnswer(answer, onSuccess, onFailed));
    }

    /// <summary>Looks for people by a part of their name. Those who are there come first.</summary>
    /// <param name="callback">Called with the people who were found, or with the reason why nobody could be looked for.</param>
    public static void Search(string name, Action<UserProfile[], Error?> callback)
        => NetworkManager.SearchUsers(name, answer => callback([.. (answer.data?.profiles ?? []).Select(Describe)], answer.error));

    /// <summary>
    /// Asks the server anew for everybody on the list. Whoever asks meanwhile comes next, so that the answer isn't older than their question, and
    /// however much the server tells there are never two at a time.
    /// </summary>
    public static void Refresh(Action? callback = null)
    {
        instance.waiting += callback;
        instance.isOutdated = true;
        if (!instance.isAsking) instance.Ask();
    }

    public override void OnCreate()
    {
        server.Hear(MessageName.Connected, () =>
        {
            toldState = OnlineState.Online;
            Refresh();
        });
        server.Hear(MessageName.UpdateProfile, () => Refresh());
        server.Hear(MessageName.onDisconnect, OnDisconnect);
        server.Hear<ChatOnStateList>(MessageName.OnStateList, OnStates);
    }

    /// <summary>
    /// Tells the server whether the player is away, or plays or looks for a match, since friends want to know whether they would be heard.
    /// </summary>
    public override void UpdateTick(float deltaTime)
    {
        var isBusy = server.match != null || WindowSystem.IsOpen<MatchScreen>();
        var state = LastDevice.idleTime > Patience ? OnlineState.OnlineAndAway : isBusy ? OnlineState.OnlineAndBusy : OnlineState.Online;
        if (state == toldState || !server.isWelcome) return;
        toldState = state;
        server.Send(MessageName.SetState, new ChatSetState { state = (byte)state });
    }

    /// <summary>Asks for the list, also again when the server has been away, or is another one.</summary>
    public override IEnumerator InitializeAfterAuth(Action? callback)
    {
        known.Clear();
        left.Clear();
        onChanged?.Invoke(); // whoever still asks is told of anew
        Refresh();
        return base.InitializeAfterAuth(callback);
    }

    protected override void OnDestroy()
    {
        onChanged = null;
        onAsked = null;
        onAccepted = null;
        onDeclined = null;
    }

    private void Ask()
    {
        var callers = waiting;
        (isAsking, isOutdated, waiting) = (true, false, null);
        NetworkManager.FriendGetAll(answer =>
        {
            if (!Exists(_instance)) return;
            isAsking = false;
            if (answer.data?.list is { } list) Take(list);
            callers?.Invoke();
            if (isOutdated && !isAsking) Ask();
        });
    }

    private static UserProfile Describe(FriendListTO.FriendItem item)
    {
        var person = new UserProfile();
        person.SetInfo(item);
        return person;
    }

    private static void OnAnswer(ResponseData<ModelTO> answer, Action? onSuccess, Action<Error>? onFailed)
    {
        if (answer.error is { } error) onFailed?.Invoke(error);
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
            if (person is { isFriendToMe: true, isFriend: false } && earlier == FriendConnection.None) onAsked?.Invoke(person);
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
            else Refresh(); // somebody new has come to the home where the player is
        onChanged?.Invoke();
    }

    /// <summary>Shows all friends as offline, since nobody knows any more what they do.</summary>
    private void OnDisconnect()
    {
        foreach (var person in known.Values) person.SetState(OnlineState.Offline);
        onChanged?.Invoke();
    }
}
