using KX;
using Stage.Drawing;
using Stage.Windows;
using Stage.Windows.Components;
using Stage.Windows.Layout;
using VL2.ServerApi;

namespace VL2.Matches;

/// <summary>All who are about to meet, in one row: the player first, and partners beside each other.</summary>
internal sealed class PlayersListComponent : ListComponent
{
    private const float SwordSize = 64;

    /// <summary>The first player on the other side, if there are just two sides.</summary>
    private PlayerComponent? opponent;

    public PlayersListComponent() => (template, layout) = (() => new PlayerComponent(), LineLayout.Row(Theme.gap, Align.Center));

    public void SetPlayers(IReadOnlyList<Contender> contenders)
    {
        var me = contenders.FirstOrDefault(contender => contender.isHere);
        var players = contenders.OrderBy(contender => contender != me).ThenBy(contender => contender.relation == null).ToArray();
        var friends = players.Count(player => player.relation != null);
        opponent = null;
        Fill<PlayerComponent>(players.Length, (player, index) =>
        {
            var isOpposite = index == friends && 2 * friends == players.Length;
            if (isOpposite) opponent = player;
            player.Margin((isOpposite ? SwordSize + Theme.gap : 0, 0, 0, 0));
            player.SetInfo(players[index], isFromRight: index >= players.Length / 2);
        });
    }

    /// <summary>Gives all banners the same width, even beside the swords.</summary>
    public override void Arrange(Rect place)
    {
        var room = place.width - (opponent == null ? 0 : SwordSize + Theme.gap) - (Count - 1) * Theme.gap;
        for (var i = 0; i < Count; i++) GetItem<PlayerComponent>(i).Fit(room / Count, MathF.Min(place.height, box.maximum.y));
        base.Arrange(place);
    }

    public void SetProgress(ProgressData data)
    {
        for (var i = 0; i < Count; i++)
        {
            var player = GetItem<PlayerComponent>(i);
            player.SetProgress(data.items.FirstOrDefault(item => item.userId == player.userId).value);
        }
    }

    protected override void DrawOver(Painter painter)
    {
        if (opponent is not { isVisible: true }) return;
        var sword = painter.pictures.Get("icon/sword");
        var (middle, scale) = (new Vector2(opponent.position.x - Theme.gap - SwordSize / 2, size.y * 0.35f), SwordSize / sword.size.x);
        var right = new Quad { picture = sword, position = middle, scale = new(scale, scale), color = Color.white, owner = Color.white };
        painter.Draw([right with { scale = new(-scale, scale) }, right]);
    }
}
