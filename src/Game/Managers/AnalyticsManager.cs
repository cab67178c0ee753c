using System.Globalization;
using KX.Engine;

namespace VL2.Managers;

/// <summary>
/// Tells how smoothly the game runs, in turn from the menu and from a battle. There is no server for such events, so they
/// only go to the log.
/// </summary>
public sealed class AnalyticsManager : BaseManager<AnalyticsManager>
{
    private FrameStatistics statistics = new();
    private bool isLobbyToldLast;

    /// <summary>Set by the match. What was counted before belongs to the other place.</summary>
    public bool isInBattle
    {
        get;
        set
        {
            if (field != value) statistics = new();
            field = value;
        }
    }

    public static void SendEvent(string name, params IEnumerable<(string key, string value)> parameters)
        => Log.Info($"[Analytics] {name} {string.Join(' ', parameters.Select(parameter => $"{parameter.key}={parameter.value}"))}");

    public override void UpdateTick(float deltaTime)
    {
        statistics.Count(deltaTime);
        if (!statistics.isReady || isLobbyToldLast != isInBattle) return;
        SendPerfEvent(isInBattle ? "battle_performance" : "lobby_performance");
        isLobbyToldLast = !isInBattle;
    }

    private void SendPerfEvent(string eventName)
        => SendEvent(eventName, ("avg_fps", $"{statistics.avgFps}"), ("lq_fps", $"{statistics.lowFps}"), ("median_fps", $"{statistics.medianFps}"),
            ("spikes", $"{statistics.spikes}"),
            ("resolution_modifier", UsersManager.instance.settings.GetCurrentScale().ToString(CultureInfo.InvariantCulture)));
}
