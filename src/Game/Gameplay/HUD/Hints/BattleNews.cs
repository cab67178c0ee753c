using Stage.Scene;
using VL2.Database.AI.Actions;
using VL2.Gameplay.Modules.Environment;
using VL2.Gameplay.Scene;
using VL2.Gameplay.Story;
using VL2.Managers;
using static VL2.Gameplay.Battle.Results;

namespace VL2.Gameplay.HUD;

/// <summary>
/// Says in one line when one of the others is lost, comes back, won't play on, or is beaten. The last one to be beaten ends the match.
/// </summary>
internal sealed class PlayersWatch(HUDScreen hud) : Node
{
    private const float ReadingTime = 4;
    private const string Lost = "Lost";

    private readonly Battle battle = hud.gameplay.battle;

    /// <summary>What was said last of each player. It is compared with the state, so a match that goes back in time repeats nothing.</summary>
    private readonly Dictionary<Player, string?> known
        = hud.gameplay.battle.players.players.Where(player => !player.isLocalNotBot).ToDictionary(player => player, FindNews);

    /// <summary>The last line about each player: a newer one takes its place.</summary>
    private readonly Dictionary<Player, int> lines = [];

    protected override void Update(float elapsed)
    {
        if (battle.status != Battle.Status.Started || battle.session.isOffline) return;
        foreach (var (player, last) in known)
        {
            var news = FindNews(player);
            if (news == last) continue;
            known[player] = news;
            if (news != null) Say(player, news);
            else if (last == Lost && !player.values.dead) Say(player, "Back");
        }
    }

    /// <returns>What has become of the player; nothing for those who simply play.</returns>
    private static string? FindNews(Player player)
    {
        if (!player.values.dead) return player.IsMissed() ? Lost : null;
        return player.status.defeatStatus switch
        {
            DefeatStatus.Surrender => "GaveUp",
            DefeatStatus.Disconnect => "Gone",
            _ => player.battle.players.HasTwoSides() ? "Beaten" : null,
        };
    }

    private void Say(Player player, string news)
    {
        hud.hints.RemoveText(lines.GetValueOrDefault(player));
        lines[player] = hud.hints.AddText(
            $"HUD|Hints|Player|{news}", ReadingTime, about: player, values: [player.GetName(), battle.players.alivePlayers.Count()]);
    }
}

/// <summary>Tells once more what is different on this map today, when somebody may have forgotten it.</summary>
internal sealed class RuleNews(HUDScreen hud) : Node
{
    private const float ReadingTime = 10;

    protected override void Update(float elapsed)
    {
        var battle = hud.gameplay.battle;
        if (battle.time.GetBattleTime() < battle.map.environment.customRulesConfig.showMessageAfterSeconds) return;
        foreach (var rule in BattleGoal.FindForAll(battle)) hud.hints.AddText(rule.write(), ReadingTime);
        Destroy();
    }
}

/// <summary>Says why all buildings are small at once: nobody who looks at their village sees the toad burst.</summary>
internal sealed class ToadNews(HUDScreen hud, Toad toad) : Node
{
    private const float ReadingTime = 6;

    private Happening lastBurst;

    protected override void Update(float elapsed)
    {
        if (lastBurst.IsNew(hud.gameplay.battle, toad.values.explodeTick)) hud.hints.AddText("HUD|Hints|Toad", ReadingTime);
    }
}

/// <summary>Shows what the script of a map tells, as soon as it has come so far.</summary>
internal sealed class ScriptLines(HUDScreen hud) : Node
{
    /// <summary>How often each line has been there. A match that goes back in time repeats none.</summary>
    private readonly Dictionary<ActionSay, int> shown = [];

    protected override void Update(float elapsed)
    {
        foreach (var (line, times) in hud.gameplay.battle.triggers.said)
        {
            if (times <= shown.GetValueOrDefault(line)) continue;
            shown[line] = times;
            hud.hints.AddText(line.text.ToString(), line.seconds);
        }
    }
}

/// <summary>Says on a journey what is to be done now: when that changes, and again after a while. At any moment the goal says the same.</summary>
internal sealed class Journeys(HUDScreen hud) : Node
{
    private const float ReadingTime = 8;

    /// <summary>Seconds after which the players are told again what is still to be done.</summary>
    private const float Patience = 60;

    private string? task;
    private int textId;
    private float untilTold;

    protected override void Update(float elapsed)
    {
        var latest = hud.gameplay.battle is { status: Battle.Status.Started, isOver: false } battle ? JourneyTask.Find(battle) : null;
        if (latest != task) Follow(latest);
        untilTold -= elapsed;
        if (hud.goal.isVisible) textId = hud.hints.RemoveText(textId);
        else if (task == JourneyTask.Leave)
        {
            var seconds = MathF.Ceiling(hud.gameplay.battle.environment.scroller.secondsToLeave);
            textId = hud.hints.AddPersistentText(seconds > 0 ? "Journey|LeaveIn" : task, textId, values: seconds);
        }
        else if (task != null && untilTold <= 0)
        {
            textId = hud.hints.AddText(task, ReadingTime);
            untilTold = Patience;
        }
    }

    private void Follow(string? latest)
    {
        textId = hud.hints.RemoveText(textId);
        (task, untilTold) = (latest, 0);
        if (task == JourneyTask.Leave) AudioManager.Play("match/raid");
    }
}
