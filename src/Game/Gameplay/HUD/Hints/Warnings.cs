using KX.Content;
using VL2.Gameplay.Modules.Gameplay;
using VL2.Managers;

namespace VL2.Gameplay.HUD;

/// <summary>Warns during a match when a player is about to win or lose.</summary>
internal interface IGameModeHintElement
{
    /// <summary>Called in each frame while the match is running.</summary>
    void Update();
}

/// <summary>Warns everybody when a player is close to winning by holding the throne.</summary>
internal sealed class KingOfTheHillHintElement(HintComponent hints, Battle battle) : IGameModeHintElement
{
    private const float FirstWarningThreshold = 100, FirstWarningTime = 3;

    /// <summary>
    /// The permanent warning is shown while a team's score is at most this value, multiplied by the number of thrones that the team holds.
    /// </summary>
    private const float PersistentWarningThreshold = 10;

    private const int Armed = -1;

    private static readonly LocalizationKey warning = "HUD|Hints|KingOfTheHill|Warning";

    /// <summary>One player of each team, because a team shares its score.</summary>
    private readonly Player[] players = [.. battle.players.teams.Where(team => team.Length > 0).Select(team => team[0])];

    /// <summary>The score at the start of the match. The first warning appears only after the score has fallen.</summary>
    private readonly float start = battle.mapHeader.GetKingOfTheHillScore(battle.parameters.common.mode);

    private readonly int[] firstWarningIds = [.. battle.players.players.Select(_ => Armed)];
    private readonly int[] persistentWarningIds = new int[battle.players.players.Length];

    public void Update()
    {
        foreach (var player in players)
        {
            if (!ThroneTime.Decides(player)) continue;
            UpdateFirstWarning(player, ref firstWarningIds[player.index]);
            UpdatePersistentWarning(player, ref persistentWarningIds[player.index]);
        }
    }

    private void UpdateFirstWarning(Player player, ref int id)
    {
        if (player.kingOfTheHillScore > FirstWarningThreshold)
        {
            if (id > 0) hints.RemoveText(id);
            id = Armed;
        }
        else if (id != 0 && player.kingOfTheHillScore < start) id = hints.AddText(warning, FirstWarningTime, id, player, GetValues(player));
    }

    private void UpdatePersistentWarning(Player player, ref int id)
    {
        var thrones = battle.gameplay.points.Count(point => point.modeType == PointInfo.Type.KingOfTheHill
            && battle.players.InAlliance(point.owner, player));
        var isNear = thrones > 0 && player.kingOfTheHillScore <= thrones * PersistentWarningThreshold;
        id = isNear ? hints.AddPersistentText(warning, id, player, values: GetValues(player)) : hints.RemoveText(id);
    }

    private static object?[] GetValues(Player player) => [player.GetName(), MathF.Round(player.kingOfTheHillScore)];
}

/// <summary>Warns a player who is in danger of losing because they have no beacon.</summary>
/// <param name="isAlone">Whether this is the only player at this machine, so that the warning needn't name them.</param>
internal sealed class DominationHintElement(HintComponent hints, Beacons beacons, Player actor, bool isAlone) : IGameModeHintElement
{
    private const float LostTime = 5;

    private readonly Player? about = isAlone ? null : actor;

    private int persistentWarningId, dominationLostMessageId;

    public void Update()
    {
        var isInDanger = !actor.values.dead && !beacons.Has(actor);
        if (isInDanger && (beacons.neutral == 1 || beacons.isDecisionNear))
        {
            persistentWarningId = hints.AddPersistentText(Choose("HUD|Hints|Domination|Warning", "HUD|Hints|Domination|WarningOf"),
                persistentWarningId, about, values: actor.GetName());
            return;
        }
        persistentWarningId = hints.RemoveText(persistentWarningId);
        if (isInDanger && beacons.neutral == 0 && !hints.SetTimeLeft(dominationLostMessageId, LostTime))
            dominationLostMessageId = hints.AddText(Choose("HUD|Hints|Domination|Lost", "HUD|Hints|Domination|LostOf"), LostTime,
                about: about, values: actor.GetName());
    }

    private LocalizationKey Choose(LocalizationKey toThem, LocalizationKey ofThem) => isAlone ? toThem : ofThem;
}

/// <summary>Warns a player while enough enemies march to the last beacon of their side, because soon after its loss they are out.</summary>
internal sealed class LastBeaconWarning(HUDScreen hud, Beacons beacons, Player actor) : IGameModeHintElement
{
    private const float WarningTime = 2;

    private readonly Battle battle = hud.gameplay.battle;
    private int warning;

    public void Update()
    {
        if (battle.isOver || FindLast() is not { } last || DecidingBuildingWarning.FindThreat(hud.gameplay, last) == null) return;
        if (hud.hints.SetTimeLeft(warning, WarningTime)) return;
        warning = hud.hints.AddText("HUD|Hints|Domination|Last", WarningTime, values: [battle.parameters.common.dominationTimeout]);
        AudioManager.Play(DecidingBuildingWarning.alarm);
    }

    /// <summary>The only beacon of the player's side; null if it has none or several, or if another one is free.</summary>
    private PointInfo? FindLast()
    {
        PointInfo? last = null;
        foreach (var beacon in beacons.all)
        {
            if (beacon.owner == battle.players.neutral) return null;
            if (!battle.players.InAlliance(beacon.owner, actor)) continue;
            if (last != null) return null;
            last = beacon;
        }
        return last;
    }
}

/// <summary>Warns while an opponent has enough soldiers on their way to capture a building that decides the match.</summary>
internal sealed class DecidingBuildingWarning(HUDScreen hud) : IGameModeHintElement
{
    /// <summary>Seconds for which the warning stays after the threat has ended.</summary>
    private const float WarningTime = 2;

    internal static readonly SoundId alarm = "march/threat";

    private readonly PointInfo[] deciding = [.. hud.gameplay.battle.gameplay.points.Where(point => point.endsMatchOnCapture)];
    private int warning;

    public void Update()
    {
        if (hud.gameplay.battle.isOver || FindThreat() is not { } enemy || hud.hints.SetTimeLeft(warning, WarningTime)) return;
        warning = hud.hints.AddText("HUD|Hints|TakeOne|Warning", WarningTime, about: enemy, values: [enemy.GetName()]);
        AudioManager.Play(alarm);
    }

    /// <summary>The opponent who has enough soldiers on their way to capture the building, as far as the players at this machine know.</summary>
    internal static Player? FindThreat(GameplayComponent gameplay, PointInfo point)
    {
        var players = gameplay.battle.players;
        foreach (var player in players.players)
            if (!players.InAllianceWithAnyLocalPlayer(player, includeSpectators: false) && gameplay.perception.IsCountKnown(point)
                && CountComing(gameplay, player, point) > point.garrison.value) return player;
        return null;
    }

    private Player? FindThreat()
    {
        foreach (var point in deciding)
            if (FindThreat(hud.gameplay, point) is { } enemy) return enemy;
        return null;
    }

    /// <summary>Counts a player's soldiers on their way to a building. Soldiers that the players at this machine can't see don't count.</summary>
    private static int CountComing(GameplayComponent gameplay, Player player, PointInfo point)
    {
        var count = 0;
        foreach (var group in gameplay.battle.units.groups)
            if (group.owner == player && group.toPoint == point && gameplay.perception.IsVisible(group)) count += group.countWithoutDead;
        return count;
    }
}

/// <summary>Tells a player who has lost everything that their ally can still win for both, and that some cards still help.</summary>
internal sealed class AllyFightsOnHint(HintComponent hints, Player actor) : IGameModeHintElement
{
    private int persistentTextId;

    public void Update()
    {
        var ally = actor.battle.players.GetAlly(actor);
        persistentTextId = !actor.values.dead && HasLostEverything(actor) && ally.army.hasAnyUnits
            ? hints.AddPersistentText("HUD|Hints|AllyFights", persistentTextId, about: ally)
            : hints.RemoveText(persistentTextId);
    }

    /// <summary>Whether a player has neither soldiers nor buildings.</summary>
    internal static bool HasLostEverything(Player player)
        => !player.army.hasAnyUnits && !player.battle.gameplay.points.Exists(point => point.owner == player);
}
