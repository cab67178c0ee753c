using KX.Content;
using VL2.Gameplay.Modules.Gameplay;

namespace VL2.Gameplay.HUD;

/// <summary>Warns everybody when somebody comes near to victory on the throne: once from afar, and then until the end.</summary>
internal sealed class KingOfTheHillHintElement(HintComponent hints, Battle battle) : IGameModeHintElement
{
    private const float FirstWarningThreshold = 100, FirstWarningTime = 3;

    /// <summary>For each throne that somebody holds: with two they are twice as fast.</summary>
    private const float PersistentWarningThreshold = 10;

    private const int Armed = -1;

    private static readonly LocalizationKey warning = "HUD|Hints|KingOfTheHill|Warning";

    /// <summary>One of each team, since all of them have the same score.</summary>
    private readonly Player[] players = [.. battle.players.teams.Where(team => team.Length > 0).Select(team => team[0])];

    /// <summary>On some maps all are near from the beginning. That is worth a word only when somebody has sat down.</summary>
    private readonly float start = battle.mapHeader.GetKingOfTheHillScore(battle.parameters.common.mode);

    private readonly int[] firstWarningIds = [.. battle.players.players.Select(_ => Armed)];
    private readonly int[] persistentWarningIds = new int[battle.players.players.Length];

    public void Update()
    {
        foreach (var player in players)
        {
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
