using VL2.ServerApi;

namespace VL2.Managers.Multiplayer;

/// <summary>Searches for opponents on a match server, and then gives the players a moment to see each other.</summary>
internal sealed class OpponentSearch(MatchClient server, Matching.Parameters parameters)
{
    /// <summary>
    /// How many milliseconds players see their opponents before the match is loaded. This is measured in real time, because the server doesn't wait
    /// for slow frames.
    /// </summary>
    private const long Countdown = 2000;

    private long? readyTime;

    /// <summary>Whether the friend for the player's team has come.</summary>
    private bool isTogether;

    /// <summary>The opponents are known.</summary>
    public event Action? Found;

    /// <summary>An opponent has left before the match. The server continues to search by itself.</summary>
    public event Action? Left;

    /// <summary>The friend for the player's team has left, or hasn't come. Passes the friend's id.</summary>
    public event Action<long>? FriendGone;

    /// <summary>Seconds for which the server has searched.</summary>
    public float time { get; private set; }

    /// <summary>The players found so far.</summary>
    public Matching.Result? company { get; private set; }

    /// <summary>The match that is about to begin, once its players are known.</summary>
    public Matching.Result? found { get; private set; }

    /// <summary>Whether the connection was opened for this search. If an older connection is lost, the search is repeated on a new one.</summary>
    public bool isConnectionNew { get; private set; }

    public IDisposable[] Listen()
        => [server.SubscribeToMatch(MessageName.onUpdate, OnUpdate), server.Subscribe(MessageName.onReadyToCountdown, OnFound)];

    /// <summary>
    /// Starts the search on the server at an address. Uses the current connection if it leads to that server, or else opens a new one.
    /// </summary>
    public void Begin(MatchAddress address)
    {
        isConnectionNew = !server.isAccepted || !address.IsSameServer(server.address);
        if (isConnectionNew) server.Connect(address);
        else Ask();
    }

    public void Ask()
    {
        (time, company, isTogether) = (0, null, false);
        server.Match(parameters);
    }

    /// <summary>Called once per frame until everybody is ready.</summary>
    public void Update(float elapsed)
    {
        if (found == null && server.isAccepted) time += elapsed;
        if (server.time.core.GetLocalTime() < readyTime || readyTime == null) return;
        readyTime = null;
        server.Ready();
    }

    public void Forget() => (found, readyTime) = (null, null);

    private void OnUpdate(Matching.Result news)
    {
        if (news.room != null) return; // the message is about a room, not about a search
        if (FindMissingFriend(news) is { } friend) FriendGone?.Invoke(friend);
        else if (news.players > news.connectedPlayers.Length) company = news;
        else if (news.connectedPlayers.Length > 0) found = news;
        else if (found != null)
        {
            Forget();
            Left?.Invoke();
        }
    }

    /// <summary>
    /// Returns the id of the friend who is missing in the player's team; null if none is. A friend who hasn't arrived yet doesn't count as missing
    /// while the server still searches for players.
    /// </summary>
    private long? FindMissingFriend(Matching.Result news)
    {
        if (ChatRoomName.ReadPair(parameters.group) is not var (one, other) || news.connectedPlayers.Length == 0) return null;
        var (hasOne, hasOther) = (Has(one), Has(other));
        isTogether |= hasOne && hasOther;
        var isExpected = !isTogether && news.players > news.connectedPlayers.Length;
        if (hasOne && hasOther || isExpected) return null;
        return hasOne ? other : one;

        bool Has(long person) => Array.Exists(news.connectedPlayers, player => player.user.id == person);
    }

    /// <summary>Starts the countdown in which players see each other. It is skipped if no other people take part.</summary>
    private void OnFound()
    {
        if (found == null) return;
        readyTime = server.time.core.GetLocalTime() + (parameters.withoutMatchingTimeout || !found.isShared ? 0 : Countdown);
        Found?.Invoke();
    }
}
