using Stage.Drawing;
using Stage.Windows;
using Stage.Windows.Components;
using VL2.Database;
using VL2.Gameplay.Modules.Mods;
using VL2.MapEditor;
using VL2.UI;
using VL2.UI.Components;
using VL2.Views.Ground;

namespace VL2.Matches;

/// <summary>
/// All maps for people among themselves, to choose one for a room. The maps that the player has made are there, too, and a land that nobody has seen.
/// </summary>
public sealed class MapsChooserScreen : Container
{
    private const float CardWidth = 280;

    private readonly HowManyComponent howMany = new();
    private Pictures pictures = null!;
    private MapHeader current = null!;
    private ModType winMode;
    private int[] banned = [];
    private Action<MapHeader> choose = null!;
    private Func<MapHeader, Func<string>?> findObstacle = null!;

    /// <param name="current">The map of the room, which can't be chosen again.</param>
    /// <param name="winMode">How the people of the room want to win, which a map shows if it allows it.</param>
    /// <param name="banned">The numbers of the maps that the rules don't allow.</param>
    /// <param name="findObstacle">Says why a map has no place for all who are in the room; null if it has.</param>
    public void OnParametersPass(
        Pictures pictures, MapHeader current, ModType winMode, int[] banned, Func<MapHeader, Func<string>?> findObstacle, Action<MapHeader> choose)
    {
        this.pictures = pictures;
        this.current = current;
        this.winMode = winMode;
        this.banned = banned;
        this.findObstacle = findObstacle;
        this.choose = choose;
    }

    public override WindowObject? GetNavigationDefault() => this.FindDown<MapCard>(card => card.interactable);

    public override void OnInit()
    {
        base.OnInit();
        howMany.SetCallback(_ => ShowMaps());
        ShowMaps();
    }

    private void ShowMaps()
    {
        MapHeader[] all = [.. MapOrder.ownFirst.Where(map => (map.multiplayer || map.pack != null) && !banned.Contains(map.mapId))];
        var maps = howMany.Filter(all);
        Get<ListComponent>()!.Fill<MapCard>(1 + maps.Length, (card, index) =>
        {
            if (index == 0) OfferNewLand(card);
            else Offer(card, maps[index - 1]);
        });
    }

    private void Offer(MapCard card, MapHeader map)
    {
        var obstacle = findObstacle(map);
        card.SetMap(pictures, map, winMode);
        if (obstacle != null) card.Refuse(obstacle);
        card.SetEnabledState(map != current && map.fault == null && obstacle == null);
        card.SetCallback(() =>
        {
            if (!LandTrial.Of(pictures, map).IsFaulted) Choose(map);
        });
    }

    /// <summary>Offers a new land, on which all keep their seats.</summary>
    private void OfferNewLand(MapCard card)
    {
        card.SetNewLand(pictures, "Land|New", "icon/pinwheel", MapOrder.glimpse);
        card.SetCallback(() => NewLand.Find(current.players!.Length, Choose));
    }

    private void Choose(MapHeader map)
    {
        choose(map);
        Hide();
    }

    protected override void BuildLayout(Ui ui) => ui.Page("Room|Map", ui.Cards(CardWidth, () => new MapCard()))
        .Back(new BackButtonComponent()).Corner(howMany);
}
