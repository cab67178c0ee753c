using Stage.Windows;
using Stage.Windows.Components;
using Stage.Windows.Layout;
using VL2.ServerApi;

namespace VL2.Matches;

/// <summary>All who are about to meet, in one row: the player first, and partners beside each other.</summary>
internal sealed class PlayersListComponent : ListComponent
{
    public PlayersListComponent() => (template, layout) = (() => new PlayerComponent(), new LineLayout(false, Theme.gap, Stage.Windows.Align.Center));

    public void SetPlayers(IReadOnlyList<Contender> contenders)
    {
        var me = contenders.FirstOrDefault(contender => contender.isHere);
        var players = contenders.OrderBy(contender => contender != me).ThenBy(contender => contender.relation == null).ToArray();
        Fill<PlayerComponent>(players.Length, (player, index) => player.SetInfo(players[index], isFromRight: index >= players.Length / 2));
    }

    public void SetProgress(ProgressData data)
    {
        for (var i = 0; i < Count; i++)
        {
            var player = GetItem<PlayerComponent>(i);
            player.SetProgress(data.items.FirstOrDefault(item => item.userId == player.userId).value);
        }
    }
}
