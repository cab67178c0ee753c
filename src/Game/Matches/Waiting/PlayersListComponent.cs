using KX;
using Stage.Drawing;
using Stage.Windows;
using Stage.Windows.Components;
using Stage.Windows.Layout;
using VL2.ServerApi;

namespace VL2.Matches;

/// <summary>
/// All players before a match. The players at this machine and their allies come first. If one row has no space for all names, there are two rows.
/// </summary>
internal sealed class PlayersListComponent : ListComponent
{
    private const float SwordSize = 64;

    /// <summary>The player to the right of the crossed swords in a single row; null if there are no swords.</summary>
    private PlayerComponent? opponent;

    private bool hasTwoRows;

    public PlayersListComponent() => template = () => new PlayerComponent();

    /// <param name="isTeamMatch">Whether the match is between teams. Spectators then see the players divided by team.</param>
    /// <param name="hasCards"><inheritdoc cref="PlayerComponent.SetInfo" path="/param[@name='hasCards']"/></param>
    public void SetPlayers(IReadOnlyList<Contender> contenders, bool isTeamMatch, bool hasCards)
    {
        var me = contenders.FirstOrDefault(contender => contender.isLocal);
        var players = contenders.OrderBy(contender => contender != me).ThenBy(contender => contender.relation == null).ToArray();
        var friends = me != null ? players.Count(player => player.relation != null)
            : isTeamMatch ? players.Count(player => player.player.info.team == players[0].player.info.team) : 1;
        opponent = null;
        Fill<PlayerComponent>(players.Length, (player, index) =>
        {
            var isOpposite = index == friends && 2 * friends == players.Length;
            if (isOpposite) opponent = player;
            player.SetInfo(players[index], isFromRight: index >= players.Length / 2, hasCards);
        });
    }

    /// <summary>Gives all banners the same width. A single row also has space for the crossed swords, if there are any.</summary>
    public override void Arrange(Rect bounds)
    {
        var height = MathF.Min(bounds.height, box.maximum.y);
        var width = Divide(bounds.width - (opponent == null ? 0 : SwordSize + Theme.gap), Count);
        hasTwoRows = width < PlayerComponent.MinWidth;
        if (hasTwoRows)
        {
            var columns = (Count + 1) / 2;
            (width, height) = (Divide(bounds.width, columns), Divide(height, 2));
            layout = new GridLayout(width, Theme.gap, columns);
        }
        else layout = LineLayout.Row(Theme.gap, Align.Center);
        for (var i = 0; i < Count; i++)
        {
            var player = GetItem<PlayerComponent>(i);
            player.Margin((player == opponent && !hasTwoRows ? SwordSize + Theme.gap : 0, 0, 0, 0));
            player.Fit(width, height, hasTwoRows);
        }
        base.Arrange(bounds);
    }

    public void SetProgress(ProgressData data)
    {
        for (var i = 0; i < Count; i++)
        {
            var player = GetItem<PlayerComponent>(i);
            player.SetProgress(data.items.FirstOrDefault(item => item.userId == player.userId).value);
        }
    }

    private static float Divide(float space, int parts) => (space + Theme.gap) / parts - Theme.gap;

    protected override void DrawOver(Painter painter)
    {
        if (hasTwoRows || opponent is not { isVisible: true }) return;
        var sword = painter.pictures.Get("icon/sword");
        var (middle, scale) = (new Vector2(opponent.position.x - Theme.gap - SwordSize / 2, size.y * 0.35f), SwordSize / sword.size.x);
        var right = new Quad { picture = sword, position = middle, scale = new(scale, scale), color = Color.white, owner = Color.white };
        painter.Draw([right with { scale = new(-scale, scale) }, right]);
    }
}
