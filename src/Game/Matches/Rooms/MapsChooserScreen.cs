using Stage.Drawing;
using Stage.Windows;
using Stage.Windows.Components;
using VL2.Database;
using VL2.UI;
using VL2.UI.Components;

namespace VL2.Matches;

/// <summary>All maps for people among themselves, to choose one for a room. Those that the player has made are there, too.</summary>
public sealed class MapsChooserScreen : Container
{
    private const float CardWidth = 280;

    private Pictures pictures = null!;
    private MapHeader current = null!;
    private int[] banned = [];
    private Action<MapHeader> choose = null!;
    private Func<MapHeader, string?> findObstacle = null!;

    /// <param name="current">Can't be chosen again.</param>
    /// <param name="banned">The numbers of those that the rules don't allow.</param>
    /// <param name="findObstacle">Says why not all of them can play there, if so.</param>
    public void OnParametersPass(Pictures pictures, MapHeader current, int[] banned, Func<MapHeader, string?> findObstacle, Action<MapHeader> choose)
        => (this.pictures, this.current, this.banned, this.findObstacle, this.choose) = (pictures, current, banned, findObstacle, choose);

    public override WindowObject? GetNavigationDefault() => this.FindDown<MapCard>(card => card.interactable);

    public override void OnInit()
    {
        base.OnInit();
        MapHeader[] maps = [.. MapOrder.all.Where(map => (map.multiplayer || map.pack != null) && !banned.Contains(map.mapId))];
        Get<ListComponent>()!.Fill<MapCard>(maps.Length, (card, index) =>
        {
            var obstacle = findObstacle(maps[index]);
            card.SetMap(pictures, maps[index]);
            if (obstacle != null) card.Refuse(obstacle);
            card.SetEnabledState(maps[index] != current && obstacle == null);
            card.SetCallback(() =>
            {
                choose(maps[index]);
                Hide();
            });
        });
    }

    protected override void BuildLayout(Ui ui) => ui.Page("Room|Map", ui.Cards(CardWidth, () => new MapCard())).Back(new BackButtonComponent());
}
