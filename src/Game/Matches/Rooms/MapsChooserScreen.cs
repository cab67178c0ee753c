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

/// <summary>Lets the host of a room choose a map. The player's own maps and a new random map are offered, too.</summary>
public sealed class MapsChooserScreen : Container
{
    private const float CardWidth = 280;

    private readonly PlayerCountFilterComponent playerCount = new();
    private Pictures pictures = null!;
    private MapHeader current = null!;
    private ModType winMode;
    private int[] banned = [];
    private Action<MapHeader> choose = null!;
    private Func<MapHeader, Func<string>?> findObstacle = null!;

    /// <param name="current">The room's current map, which can't be chosen again.</param>
    /// <param name="winMode">The room's win mode. Maps that support this mode are shown with it.</param>
    /// <param name="banned">The ids of the maps that the rules forbid.</param>
    /// <param name="findObstacle">Returns the reason why the people in the room can't all play on a map; null if they can.</param>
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

    public override WindowObject? GetNavigationDefault() => this.FindInChildren<MapCard>(card => card.interactable);

    public override void OnInit()
    {
        base.OnInit();
        playerCount.SetCallback(_ => ShowMaps());
        ShowMaps();
    }

    private void ShowMaps()
    {
        MapHeader[] all = [.. FreePlayMaps.ownFirst.Where(map => (map.multiplayer || map.pack != null) && !banned.Contains(map.mapId))];
        var maps = playerCount.Filter(all);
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
        if (obstacle != null) card.Disable(obstacle);
        card.SetEnabledState(map != current && map.error == null && obstacle == null);
        card.SetCallback(() =>
        {
            if (!LandPaintingCheck.Of(pictures, map).IsFaulted) Choose(map);
        });
    }

    /// <summary>Sets up the card that offers a new random map.</summary>
    private void OfferNewLand(MapCard card)
    {
        card.SetNewMap(pictures, "Land|New", "icon/pinwheel", FreePlayMaps.exampleMap);
        card.SetCallback(() => BackgroundMapGenerator.Find(current.players!.Length, Choose));
    }

    private void Choose(MapHeader map)
    {
        choose(map);
        Hide();
    }

    protected override void BuildLayout(UiBuilder ui) => ui.Page("Room|Map", ui.Cards(CardWidth, () => new MapCard()))
        .Back(new BackButtonComponent()).Corner(playerCount);
}
