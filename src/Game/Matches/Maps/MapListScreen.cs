using KX.Content;
using KX.Engine;
using Stage.Drawing;
using Stage.Texts;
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
    private static readonly (string title, PictureId icon, bool isDrawn, Action<Pictures> open)[] newLands =
        [("Editor|OwnLand", "icon/brush", true, OwnLand.Begin), ("Land|New", "icon/pinwheel", false, OpenNew)];

    /// <summary>For how many there are maps.</summary>
    private readonly int[] counts = [.. MapOrder.all.Select(map => map.players!.Length).Distinct().Order()];

    private Pictures pictures = null!;

    public void OnParametersPass(Pictures pictures) => this.pictures = pictures;

    public override WindowObject? GetNavigationDefault() => Get<MapCard>();

    public override void OnInit()
    {
        base.OnInit();
        Get<ButtonComponent>(Tag.Tag4)!.SetCallback(() => ReplaysScreen.Open(pictures, PeopleHere.UserId));
        howMany.SetItems([Localization.Get("Map|All"), .. counts.Select(count => Localization.Get("Map|Players", count))]);
        howMany.SetSilently(0);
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
        var maps = howMany.currentIndex == 0 ? all : Array.FindAll(all, map => map.players!.Length == counts[howMany.currentIndex - 1]);
        Get<ListComponent>()!.Fill<MapCard>(newLands.Length + maps.Length, (card, index) =>
        {
            if (index < newLands.Length)
            {
                var land = newLands[index];
                card.SetNewLand(pictures, land.title, land.icon, land.isDrawn ? null : all[all.Length / 2 + index]);
                card.SetCallback(() => land.open(pictures));
                return;
            }
            var map = maps[index - newLands.Length];
            card.SetMap(pictures, map);
            card.SetCallback(() => Open(pictures, map));
        });
    }

    private static void Open(Pictures pictures, MapHeader map) => WindowSystem.Show<MapScreen>(screen => screen.OnParametersPass(pictures, map));

    /// <summary>Another one each time, with room for all who are here.</summary>
    private static void OpenNew(Pictures pictures)
        => NewLand.Find(Sofa.guests.Count > 1 || GlobalRandom.Range(0, 3) == 0 ? 4 : 2, land => Open(pictures, land));
}
