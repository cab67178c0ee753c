using System.Collections;
using KX.Engine;
using VL2.Managers;
using VL2.Managers.Multiplayer;
using VL2.ServerApi;

namespace VL2.Online;

/// <summary>
/// Keeps one line to the server open for as long as the game is, so that the server can tell something at any moment. When it is lost, this looks for
/// the way back, unless somebody plays a match on it: they do so themselves.
/// </summary>
public sealed class LineManager : BaseManager<LineManager>
{
    // Seconds from one try to the next. They grow with each that fails, but slowly: most servers that go are back after some seconds.
    private const double ShortestPause = 1, LongestPause = 60, Growth = 1.5;

    /// <summary>Seconds. Then it asks once more: of several servers the one that hangs may have got the question.</summary>
    private const double LongestAnswer = 4;

    private OngoingMatch? lastMatch;
    private double pause = ShortestPause;

    /// <summary>Null while there is a line, or one is on its way.</summary>
    private double? nextTry;

    /// <summary>So many answers have named a way.</summary>
    private int waysFound;

    public LineManager()
    {
        server.Hear(MessageName.Connected, () => (pause, nextTry) = (ShortestPause, null));
        server.Hear(MessageName.onDisconnect, TryLater);
        server.Hear(MessageName.Disconnected, TryLater);
        server.Hear<OngoingMatchTO>(MessageName.onMatchGoesOn,
            news => lastMatch = new(news.match, server.address!, Frame.RealTime + news.timeToReturn / 1000.0));
    }

    /// <summary>A test can let a server within the process take the place of the network.</summary>
    public static Func<IMatchLine> OpenLine { get; set; } = () => new TcpConnector();

    public MultiplayerManager server { get; } = new(OpenLine(), TcpConnector.GetCurrentMilliseconds)
    {
        findWay = hear => NetworkManager.FindLine(answer => hear(MatchAddress.Of(answer.data))),
    };

    /// <summary>The player was in it when the game was killed, and can still come back. Null if there is no such match.</summary>
    public OngoingMatch? ongoingMatch => Frame.RealTime < lastMatch?.end ? lastMatch : null;

    /// <summary>The player doesn't want to come back into it, so nobody has to wait for them.</summary>
    public void GiveUpMatch()
    {
        if (ongoingMatch != null) server.Send(MessageName.Leave);
        lastMatch = null;
    }

    public override IEnumerator InitializeAfterAuth(Action? callback)
    {
        Open();
        return base.InitializeAfterAuth(callback);
    }

    public override void UpdateTick(float deltaTime)
    {
        if (server.match != null)
        {
            lastMatch = null; // they have come back into it, or play another one
            pause = ShortestPause; // the tries of a match count for nothing here
            return;
        }
        server.Update(battleTick: null);
        if (Frame.RealTime >= nextTry && !OfflineManager.IsOfflineMode()) Open();
    }

    protected override void OnDestroy() => server.Disconnect();

    /// <summary>The server can have moved, and forgets with its end whom it has let in. So this asks anew each time.</summary>
    private void Open()
    {
        nextTry = Frame.RealTime + LongestAnswer;
        var before = waysFound;
        NetworkManager.FindLine(answer =>
        {
            if (waysFound != before) return; // another question was faster
            nextTry = null;
            var found = MatchAddress.Of(answer.data);
            if (found != null) waysFound++;
            if (found != null && server.match == null) server.Connect(found);
            else if (!server.isWelcome) TryLater();
        });
    }

    private void TryLater()
    {
        nextTry = Frame.RealTime + pause;
        pause = double.Min(Growth * pause, LongestPause);
    }

    /// <param name="end">Until then, by <see cref="Frame.RealTime"/>.</param>
    public sealed record OngoingMatch(Matching.Result match, MatchAddress address, double end)
    {
        public float secondsLeft => (float)double.Max(0, end - Frame.RealTime);
    }
}
