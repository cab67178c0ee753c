using KX;
using Stage.Windows;

namespace VL2.Gameplay.HUD;

/// <summary>The bar at the top of the screen that shows who leads: the more units a player has, the wider their part is.</summary>
internal sealed class PlayersBarComponent : WindowComponent
{
    private const float MoreWidth = 40, Gap = 2, Speed = 4;

    private readonly Player[] players;
    private readonly PlayersBarItemComponent[] items;
    private readonly float[] shares;
    private readonly float minWidth, usualWidth;

    private readonly BattleRoyalFrame frame;

    /// <param name="isNarrow">Whether other panels need the space next to the bar.</param>
    public PlayersBarComponent(Battle battle, BattleRoyalFrame frame, bool isNarrow)
    {
        this.frame = frame;
        box.largest = 1;
        players = [.. battle.players.players.OrderBy(player => player.team)]; // allies side by side
        items = [.. players.Select((player, i) => Add(new PlayersBarItemComponent(player, i == 0 ? null : players[i - 1])))];
        shares = [.. players.Select(FindShare)];
        minWidth = items.Max(item => item.minWidth);
        usualWidth = isNarrow ? items.Length * minWidth : 80 + items.Length * (minWidth + MoreWidth);
    }

    public bool showsSkills => FindInChildren<PlayerSkillsComponent>(skills => skills.isNeeded) != null;

    public IReadOnlyList<PlayersBarItemComponent> parts => items;

    /// <summary>The left edge of the visible parts on the stage. Hidden players leave their space free.</summary>
    public float leftEdge => placeOnStage.xMin + (Array.Find(items, item => item.active)?.position.x ?? 0) * scale.x;

    public override Vector2 Measure(Vector2 available) => new(usualWidth, items.Max(item => item.height));

    /// <summary>Arranges the parts of all players who aren't hidden.</summary>
    protected override void ArrangeParts()
    {
        var (count, sum) = (0, 0f);
        for (var i = 0; i < items.Length; i++)
            if (items[i].active) (count, sum) = (count + 1, sum + shares[i]);
        var least = MathF.Min(minWidth, size.x / items.Length);
        var space = (size.x - items.Length * least) * count / items.Length;
        var x = (size.x - space - count * least) / 2;
        for (var i = 0; i < items.Length; i++)
        {
            if (!items[i].active) continue;
            var width = least + space * shares[i] / MathF.Max(sum, 0.001f);
            items[i].Arrange(new(x + Gap / 2, 0, width - Gap, items[i].height));
            x += width;
        }
    }

    /// <summary>Changes the widths smoothly.</summary>
    protected override void Update(float elapsed)
    {
        base.Update(elapsed);
        var step = 1 - MathF.Exp(-Speed * elapsed);
        for (var i = 0; i < items.Length; i++)
        {
            shares[i] += (FindShare(players[i]) - shares[i]) * step;
            items[i].active = IsNear(players[i]);
        }
        ArrangeParts();
    }

    /// <summary>The player's share of all units. If there are no units, all shares are equal.</summary>
    private float FindShare(Player player)
    {
        var all = 0;
        foreach (var other in players) all += other.values.army.currentUnitsCount;
        return all == 0 ? 1f / players.Length : (float)player.values.army.currentUnitsCount / all;
    }

    /// <summary>
    /// Whether to show a player in the bar. In a battle royale, the screen shows only a part of the map. Other players are hidden while they have no
    /// buildings there, and no armies on the way to or from there.
    /// </summary>
    private bool IsNear(Player player)
    {
        if (frame.owner is not { } me || player == me) return true;
        if (player.values.dead) return false;
        var (battle, screens) = (player.battle, player.battle.multiscreen);
        foreach (var point in battle.gameplay.points)
            if (point.owner == player && screens.IsPointInsideScreen(me, point)) return true;
        foreach (var group in battle.units.groups)
            if (group.owner == player && group.countWithoutDead > 0
                && (screens.IsPointInsideScreen(me, group.fromPoint) || screens.IsPointInsideScreen(me, group.toPoint))) return true;
        return false;
    }
}
