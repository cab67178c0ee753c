using System.Globalization;
using KX.Engine;
using Tracora;

namespace VL2.Managers;

/// <summary>
/// Writes all analytics events to the log, and sends them to the server if the server wants them and the player agrees. Also reports the frame rates,
/// alternately for the menus and for battles.
/// </summary>
public sealed class AnalyticsManager : BaseManager<AnalyticsManager>
{
    /// <summary>Seconds between two uploads.</summary>
    private const float UploadPause = 60;

    /// <summary>How long the game waits for the last upload before it ends or restarts.</summary>
    private static readonly TimeSpan lastUploadTimeout = TimeSpan.FromSeconds(1);

    /// <summary>Events that wait until it is known whether analytics are sent to the server; null once that is known.</summary>
    private static List<(string name, (string key, string value)[] parameters)>? atStart = [];
    private static readonly Lock gate = new();
    private static volatile AnalyticsListener? listener;

    private FrameStatistics statistics = new();
    private float sinceUpload;
    private bool wasLobbySentLast;

    /// <summary>
    /// Whether the player is playing or watching a match. A change resets the frame statistics, which are separate for menus and matches.
    /// </summary>
    public bool isInBattle
    {
        get;
        set
        {
            if (field == value) return;
            (field, statistics) = (value, new());
            if (value) PerformanceTracking.instance.OnBattleStarted();
            else PerformanceTracking.instance.OnBattleEnded();
        }
    }

    /// <summary>
    /// Reports an event. Can be called on any thread. The parameters must never contain names of people, addresses, or anything that players have
    /// written.
    /// </summary>
    public static void SendEvent(string name, params IEnumerable<(string key, string value)> parameters)
    {
        Log.Info($"[Analytics] {name} {string.Join(' ', parameters.Select(parameter => $"{parameter.key}={parameter.value}"))}");
        listener?.Send(name, parameters);
    }

    /// <summary>
    /// Reports an event that can happen before the game knows whether the player agrees to analytics. Can be called on any thread. Until the player
    /// has decided, the event waits in memory. If they refuse, it is discarded.
    /// </summary>
    public static void SendStartEvent(string name, params (string key, string value)[] parameters)
    {
        lock (gate)
        {
            if (listener == null) atStart?.Add((name, parameters));
            SendEvent(name, parameters);
        }
    }

    /// <param name="player">A random id that stands for the player in the events, instead of the id of their account.</param>
    public static void Open(TracoraFileBuffer buffer, string player)
    {
        Close();
        lock (gate)
        {
            listener = new(buffer, player);
            foreach (var (name, parameters) in atStart ?? []) listener.Send(name, parameters);
            atStart = null;
        }
    }

    /// <summary>Stops sending events to the server.</summary>
    /// <param name="forgets">Whether to discard the events that wait for the player's decision.</param>
    public static void Close(bool forgets = false)
    {
        lock (gate)
        {
            listener?.buffer.Dispose();
            listener = null;
            if (forgets) atStart = null;
        }
    }

    /// <summary>Sends the last events before the game ends or restarts.</summary>
    public static void SendRemaining() => listener?.buffer.SendRemaining(lastUploadTimeout);

    protected override void OnDestroy()
    {
        Close();
        atStart = []; // after a restart, it is unknown again whether events are sent
    }

    public override void UpdateTick(float deltaTime)
    {
        sinceUpload += deltaTime;
        if (sinceUpload >= UploadPause)
        {
            sinceUpload = 0;
            listener?.buffer.FlushLines();
        }
        if (!Application.isThrottled) statistics.Count(deltaTime);
        if (!statistics.isReady || wasLobbySentLast != isInBattle) return;
        SendPerfEvent(isInBattle ? "battle_performance" : "lobby_performance");
        wasLobbySentLast = !isInBattle;
    }

    private void SendPerfEvent(string eventName)
        => SendEvent(eventName, ("avg_fps", $"{statistics.avgFps}"), ("lq_fps", $"{statistics.lowFps}"), ("median_fps", $"{statistics.medianFps}"),
            ("spikes", $"{statistics.spikes}"),
            ("resolution_modifier", UsersManager.instance.settings.GetCurrentScale().ToString(CultureInfo.InvariantCulture)));

    private sealed record AnalyticsListener(TracoraFileBuffer buffer, string player)
    {
        public void Send(string name, IEnumerable<(string key, string value)> parameters)
            => buffer.Append(TracoraEventData.Create("velmora", name, parameters.Prepend(("player", player))));
    }
}
