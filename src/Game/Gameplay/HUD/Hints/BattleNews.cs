using KX;
using Stage.Scene;
using VL2.Database.AI.Actions;
using VL2.Gameplay.Modules.Environment;
using VL2.Gameplay.Scene;
using VL2.Gameplay.Scene.Creatures;
using VL2.Gameplay.Summary;
using VL2.Managers;
using static VL2.Gameplay.Battle.Results;

namespace VL2.Gameplay.HUD;

/// <summary>While the match continues, shows a line when another player loses the connection, comes back, gives up or is defeated.</summary>
internal sealed class PlayerStatusMessages(HUDScreen hud) : Node
{
    private const float ReadingTime = 4;
    private const string Lost = "Lost";

    private readonly Battle battle = hud.gameplay.battle;

    /// <summary>The last result of <see cref="FindNews"/> for each of the other players.</summary>
    private readonly Dictionary<Player, string?> known
        = hud.gameplay.battle.players.players.Where(player => !player.isLocalNotBot).ToDictionary(player => player, FindNews);

    /// <summary>The id of the last line about each player. A newer line replaces it.</summary>
    private readonly Dictionary<Player, int> lines = [];

    protected override void Update(float elapsed)
    {
        if (battle.status != Battle.Status.Started || !battle.gameMod.values.isActive || battle.session.isOffline) return;
        foreach (var (player, last) in known)
        {
            var news = FindNews(player);
            if (news == last) continue;
            known[player] = news;
            if (news != null) Say(player, news);
            else if (last == Lost && !player.values.dead) Say(player, "Back");
        }
    }

    /// <returns>The last part of the key of the text about a player; null if there is nothing to report.</returns>
    private static string? FindNews(Player player)
    {
        if (!player.values.dead) return player.IsLongDisconnected() ? Lost : null;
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

/// <summary>Repeats the special rules for all players during the match, in case somebody has forgotten them.</summary>
internal sealed class RuleReminders(HUDScreen hud) : Node
{
    private const float ReadingTime = 10;

    protected override void Update(float elapsed)
    {
        var battle = hud.gameplay.battle;
        if (hud.playerInput?.player.values.ended == true) return;
        if (battle.time.GetBattleTime() < battle.map.environment.customRulesConfig.showMessageAfterSeconds) return;
        foreach (var rule in BattleGoal.FindForAll(battle)) hud.hints.AddText(rule.write(), ReadingTime);
        Destroy();
    }
}

/// <summary>
/// When the toad bursts, tells the players that all buildings are back at level 1. The first time, they are warned before it happens.
/// </summary>
internal sealed class ToadBurstMessage(HUDScreen hud, Toad toad) : Node
{
    private const float ReadingTime = 6;
    private const string KnownKey = "Battle.Knows.FullToad";

    private MatchEventDetector lastBurst;
    private int warningId;

    protected override void Update(float elapsed)
    {
        if (ToadCountdown.Find(toad) != null && !PlayerPrefs.GetBool(KnownKey, false))
        {
            PlayerPrefs.SetBool(KnownKey, true);
            warningId = hud.hints.AddText("HUD|Hints|FullToad", ReadingTime);
        }
        if (!lastBurst.IsNew(hud.gameplay.battle, toad.values.explodeTick)) return;
        hud.hints.RemoveText(warningId);
        hud.hints.AddText("HUD|Hints|Toad", ReadingTime);
    }
}

/// <summary>Shows the texts of the map's script.</summary>
internal sealed class ScriptMessages(HUDScreen hud) : Node
{
    /// <summary>How many times each line has been shown, so that no line is repeated when the match is rolled back.</summary>
    private readonly Dictionary<ActionSay, int> shown = [];

    protected override void Update(float elapsed)
    {
        foreach (var (line, times) in hud.gameplay.battle.triggers.said)
        {
            if (times <= shown.GetValueOrDefault(line)) continue;
            shown[line] = times;
            var id = hud.hints.AddText(line.text.ToString(), line.seconds);
            hud.hints.SetTimeLeft(id, line.seconds); // it may no longer be true after that
        }
    }
}

/// <summary>On maps where the match moves from screen to screen, shows the current task from time to time.</summary>
internal sealed class MultiscreenTaskReminders(HUDScreen hud) : Node
{
    private const float ReadingTime = 8;

    /// <summary>Seconds after which the players are reminded of the task.</summary>
    private const float ReminderDelay = 60;

    /// <summary>Up to this many soldiers in a building may stay behind without a warning. Recruits arrive until the end.</summary>
    private const int FewSoldiers = 8;

    private string? task;
    private int textId;
    private float untilReminder;

    protected override void Update(float elapsed)
    {
        if (hud.gameplay.battle.status == Battle.Status.Paused) return; // otherwise the task would be new after each pause
        var latest = hud.gameplay.battle is { status: Battle.Status.Started, isOver: false } battle ? MultiscreenTask.Find(battle) : null;
        if (latest != task) Follow(latest);
        untilReminder -= elapsed;
        if (hud.goal.isVisible) textId = hud.hints.RemoveText(textId);
        else if (task == MultiscreenTask.Leave) ShowDeparture(hud.gameplay.battle.environment.scroller);
        else if (task != null && untilReminder <= 0)
        {
            textId = hud.hints.AddText(task, ReadingTime);
            untilReminder = ReminderDelay;
        }
    }

    /// <summary>Says when the battle moves on, and that some soldiers set out by themselves if the map's script sends them ahead.</summary>
    private void ShowDeparture(MapScroller scroller)
    {
        var seconds = MathF.Ceiling(scroller.secondsToLeave);
        var text = (LeavesSoldiersBehind(), scroller.hasSentAhead) switch
        {
            (true, _) when seconds == 0 => MultiscreenTask.Leave,
            (true, true) => "Journey|AheadIn",
            (true, false) => "Journey|LeaveIn",
            (false, true) when seconds > 0 => "Journey|Ahead",
            _ => null,
        };
        textId = text == null ? hud.hints.RemoveText(textId) : hud.hints.AddPersistentText(text, textId, values: seconds);
    }

    /// <summary>Whether players at this machine have soldiers in a building that won't be on the next screen.</summary>
    private bool LeavesSoldiersBehind()
    {
        var battle = hud.gameplay.battle;
        if (battle.environment.scroller.nextScreen is not { } next) return false;
        foreach (var point in battle.gameplay.points)
            if (hud.gameplay.IsOwn(point.owner) && point.garrison.value > FewSoldiers && battle.multiscreen.IsPointInsideScreen(point.owner, point)
                && !battle.multiscreen.IsOnScreen(point.position, next)) return true;
        return false;
    }

    private void Follow(string? latest)
    {
        textId = hud.hints.RemoveText(textId);
        (task, untilReminder) = (latest, 0);
        if (task == MultiscreenTask.Leave) AudioManager.Play("match/raid");
    }
}
