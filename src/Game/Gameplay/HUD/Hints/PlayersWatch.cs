using Stage.Scene;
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

    /// <returns>None for those who simply play.</returns>
    private static string? FindNews(Player player)
    {
        if (!player.values.dead) return player.status.hasBeenDisconnected ? Lost : null;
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
