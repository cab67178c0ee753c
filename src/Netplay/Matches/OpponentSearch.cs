using VL2.ServerApi;

namespace VL2.Managers.Multiplayer;

/// <summary>Looks for others on a match server, until everybody has seen whom they will meet.</summary>
internal sealed class OpponentSearch(MatchClient server, Matching.Parameters parameters)
{
    /// <summary>Milliseconds to look at those whom one meets. They are those of a clock, since the server doesn't wait for slow frames.</summary>
    private const long Countdown = 2000;

    private long? readyTime;

    /// <summary>The friend with whom the player looks for others has come.</summary>
    private bool isTogether;

    /// <summary>The player is about to meet certain people.</summary>
    public event Action? Found;

    /// <summary>Somebody who was found has gone before they were ready. The server looks for others by itself.</summary>
    public event Action? Left;

    /// <summary>The server would let the player fight without the friend with whom they look for others.</summary>
    public event Action<long>? FriendGone;

    /// <summary>How many seconds the server has been looking.</summary>
    public float time { get; private set; }

    /// <summary>Who is there already.</summary>
    public Matching.Result? company { get; private set; }

    /// <summary>The match that the player will have, as far as it is known.</summary>
    public Matching.Result? found { get; private set; }

    /// <summary>The line was opened for this search. When that fails, there is no way.</summary>
    public bool isLineNew { get; private set; }

    public IDisposable[] Listen() => [server.HearMatch(MessageName.onUpdate, OnUpdate), server.Hear(MessageName.onReadyToCountdown, OnFound)];

    /// <summary>On the line that is there if it leads to this server, or else on a new one.</summary>
    public void Begin(MatchAddress address)
    {
        isLineNew = !server.isWelcome || !address.IsSameServer(server.address);
        if (isLineNew) server.Connect(address);
        else Ask();
    }

    public void Ask()
    {
        (time, company, isTogether) = (0, null, false);
        server.Match(parameters);
    }

    /// <summary>Once for each frame until everybody is ready.</summary>
    public void Update(float elapsed)
    {
        if (found == null && server.isWelcome) time += elapsed;
        if (server.time.core.GetLocalTime() < readyTime || readyTime == null) return;
        readyTime = null;
        server.Ready();
    }

    public void Forget() => (found, readyTime) = (null, null);

    private void OnUpdate(Matching.Result news)
    {
        if (news.room != null) return; // it only tells what goes on there
        if (FindMissingFriend(news) is { } friend) FriendGone?.Invoke(friend);
        else if (news.players > news.connectedPlayers.Length) company = news;
        else if (news.connectedPlayers.Length > 0) found = news;
        else if (found != null)
        {
            Forget();
            Left?.Invoke();
        }
    }

    /// <summary>Friends come one after the other, so it is no matter yet who hasn't come while others are missing, too.</summary>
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

    /// <summary>Sets when the match is ready. People have a moment to look at each other, which nobody needs for computer players.</summary>
    private void OnFound()
    {
        if (found == null) return;
        readyTime = server.time.core.GetLocalTime() + (parameters.withoutMatchingTimeout || !found.isShared ? 0 : Countdown);
        Found?.Invoke();
    }
}
