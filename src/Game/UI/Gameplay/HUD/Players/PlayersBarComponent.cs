using KX;
using Stage.Windows;
using VL2.Gameplay;

namespace VL2.UI.Gameplay.HUD;

/// <summary>
/// Hangs from the upper edge of the screen and shows who leads: the more of all units are a player's, the wider is their part of it.
/// </summary>
internal sealed class PlayersBarComponent : WindowComponent
{
    private const float MoreWidth = 40, Gap = 2, Speed = 4;

    private readonly Player[] players;
    private readonly PlayersBarItemComponent[] items;
    private readonly float[] shares;

    public PlayersBarComponent(Battle battle)
    {
        players = battle.players.players;
        items = [.. players.Select((player, i) => Add(new PlayersBarItemComponent(player, i == 0 ? null : players[i - 1])))];
        shares = [.. players.Select(FindShare)];
        box.width = 80 + items.Sum(item => item.leastWidth + MoreWidth);
    }

    public PlayersBarItemComponent GetItem(int player) => items[player];

    public override Vector2 Measure(Vector2 available) => new(box.width, items.Max(item => item.height));

    protected override void ArrangeParts()
    {
        var least = MathF.Min(items[0].leastWidth, size.x / items.Length);
        var room = size.x - items.Length * least;
        var (x, sum) = (0f, shares.Sum());
        for (var i = 0; i < items.Length; i++)
        {
            var width = least + room * shares[i] / sum;
            items[i].Arrange(new(x + Gap / 2, 0, width - Gap, items[i].height));
            x += width;
        }
    }

    /// <summary>The parts glide to their new widths.</summary>
    protected override void Update(float elapsed)
    {
        base.Update(elapsed);
        var step = 1 - MathF.Exp(-Speed * elapsed);
        for (var i = 0; i < items.Length; i++) shares[i] += (FindShare(players[i]) - shares[i]) * step;
        ArrangeParts();
    }

    /// <summary>Where nobody has any units all are equal.</summary>
    private float FindShare(Player player)
    {
        var all = 0;
        foreach (var other in players) all += other.values.currentUnitsCount;
        return all == 0 ? 1f / players.Length : (float)player.values.currentUnitsCount / all;
    }
}
