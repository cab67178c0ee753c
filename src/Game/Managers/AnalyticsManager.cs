using System.Globalization;
using KX.Engine;
using Tracora;

namespace VL2.Managers;

/// <summary>
/// Takes all that the game tells of itself. It only stands in the log, unless a server wants to know it and the player agrees. Once in the menu and
/// once in each battle the game tells how smoothly it runs.
/// </summary>
public sealed class AnalyticsManager : BaseManager<AnalyticsManager>
{
    /// <summary>Seconds from one upload to the next.</summary>
    private const float UploadPause = 60;

    /// <summary>How long the window may stay for the last upload when the game ends.</summary>
    private static readonly TimeSpan patienceAtEnd = TimeSpan.FromSeconds(1);

    /// <summary>What waits until the player has answered; null once they have said no, or nobody asks them.</summary>
    private static List<(string name, (string key, string value)[] parameters)>? atStart = [];
    private static readonly Lock gate = new();
    private static volatile Listener? listener;

    private FrameStatistics statistics = new();
    private float sinceUpload;
    private bool isLobbyToldLast;

    /// <summary>Whether the player is in a battle. When that changes, what was counted before belongs to the other place.</summary>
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

    /// <summary>Tells an event, from any thread. Never tell names, addresses or anything that people have written.</summary>
    public static void SendEvent(string name, params IEnumerable<(string key, string value)> parameters)
    {
        Log.Info($"[Analytics] {name} {string.Join(' ', parameters.Select(parameter => $"{parameter.key}={parameter.value}"))}");
        listener?.Hear(name, parameters);
    }

    /// <summary>
    /// Tells an event that can come before the game knows whether the player agrees, from any thread. It waits in memory until then, or is forgotten.
    /// </summary>
    public static void SendStartEvent(string name, params (string key, string value)[] parameters)
    {
        lock (gate)
        {
            if (listener == null) atStart?.Add((name, parameters));
            SendEvent(name, parameters);
        }
    }

    /// <param name="player">A drawn number, by which the server can't find out who it is.</param>
    public static void Open(TracoraFileBuffer buffer, string player)
    {
        Close();
        lock (gate)
        {
            listener = new(buffer, player);
            foreach (var (name, parameters) in atStart ?? []) listener.Hear(name, parameters);
            atStart = null;
        }
    }

    /// <summary>Stops telling the server: nothing leaves the game any more.</summary>
    /// <param name="forgets">Whether also what has waited for an answer of the player is forgotten.</param>
    public static void Close(bool forgets = false)
    {
        lock (gate)
        {
            listener?.buffer.Dispose();
            listener = null;
            if (forgets) atStart = null;
        }
    }

    /// <summary>Sends the last events before the game ends, or begins anew: later nobody knows any more how to reach the server.</summary>
    public static void SendLast() => listener?.buffer.SendLast(patienceAtEnd);

    protected override void OnDestroy()
    {
        Close();
        atStart = []; // the next start has steps of its own
    }

    public override void UpdateTick(float deltaTime)
    {
        sinceUpload += deltaTime;
        if (sinceUpload >= UploadPause)
        {
            sinceUpload = 0;
            listener?.buffer.FlushLines();
        }
        if (!Application.isResting) statistics.Count(deltaTime);
        if (!statistics.isReady || isLobbyToldLast != isInBattle) return;
        SendPerfEvent(isInBattle ? "battle_performance" : "lobby_performance");
        isLobbyToldLast = !isInBattle;
    }

    private void SendPerfEvent(string eventName)
        => SendEvent(eventName, ("avg_fps", $"{statistics.avgFps}"), ("lq_fps", $"{statistics.lowFps}"), ("median_fps", $"{statistics.medianFps}"),
            ("spikes", $"{statistics.spikes}"),
            ("resolution_modifier", UsersManager.instance.settings.GetCurrentScale().ToString(CultureInfo.InvariantCulture)));

    private sealed record Listener(TracoraFileBuffer buffer, string player)
    {
        public void Hear(string name, IEnumerable<(string key, string value)> parameters)
            => buffer.Append(TracoraEventData.Create("velmora", name, parameters.Prepend(("player", player))));
    }
}
