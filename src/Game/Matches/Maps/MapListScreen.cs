using KX.Content;
using KX.Engine;
using Stage.Drawing;
using Stage.Windows;
using Stage.Windows.Components;
using VL2.Database;
using VL2.Gameplay;
using VL2.MapEditor;
using VL2.Matches.Replays;
using VL2.UI;

namespace VL2.Matches;

/// <summary>All maps with their pictures, to play one against the computer.</summary>
public sealed partial class MapListScreen : Container
{
    /// <summary>What comes before all maps: one to make, and one just to play on.</summary>
    private static readonly (string title, PictureId icon, bool isDrawn, Action<MapListScreen> open)[] newLands =
    [
        ("Editor|OwnLand", "icon/brush", true, list => OwnLand.Begin(list.pictures, list.howMany.count)),
        ("Land|New", "icon/pinwheel", false, list => list.OpenNew()),
    ];

    private Pictures pictures = null!;

    public void OnParametersPass(Pictures pictures) => this.pictures = pictures;

    public override WindowObject? GetNavigationDefault() => Get<MapCard>();

    public override void OnInit()
    {
        base.OnInit();
        toReplays.SetCallback(() => ReplaysScreen.Open(pictures, PeopleHere.UserId));
        howMany.SetCallback(_ => ShowMaps());
    }

    /// <summary>Who comes back may have made a map, or changed one.</summary>
    public override void OnWindowActive()
    {
        base.OnWindowActive();
        ShowMaps();
    }

    private void ShowMaps()
    {
        MapHeader[] all = [.. MapOrder.ownFirst];
        var maps = howMany.Filter(all);
        Get<ListComponent>()!.Fill<MapCard>(newLands.Length + maps.Length, (card, index) =>
        {
            if (index < newLands.Length)
            {
                var land = newLands[index];
                card.SetNewLand(pictures, land.title, land.icon, land.isDrawn ? null : all[all.Length / 2 + index]);
                card.SetCallback(() => land.open(this));
                return;
            }
            var map = maps[index - newLands.Length];
            card.SetMap(pictures, map);
            card.SetCallback(() => Open(pictures, map));
        });
    }

    private static void Open(Pictures pictures, MapHeader map) => WindowSystem.Show<MapScreen>(screen => screen.OnParametersPass(pictures, map));

    /// <summary>Another one each time, with room for all who are here.</summary>
    private void OpenNew()
    {
        var count = howMany.count > 0 ? howMany.count : GlobalRandom.Range(0, 3) > 0 ? 2 : GlobalRandom.Range(3, 5);
        NewLand.Find(int.Max(count, Sofa.guests.Count + 1), land => Open(pictures, land));
    }
}
