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
    private Pictures pictures = null!;

    public void OnParametersPass(Pictures pictures) => this.pictures = pictures;

    public override WindowObject? GetNavigationDefault() => Get<MapCard>();

    public override void OnInit()
    {
        base.OnInit();
        Get<ButtonComponent>(Tag.Tag4)!.SetCallback(() => ReplaysScreen.Open(pictures, PeopleHere.UserId));
    }

    /// <summary>Who comes back may have made a map, or changed one.</summary>
    public override void OnWindowActive()
    {
        base.OnWindowActive();
        MapHeader?[] maps = [null, .. MapOrder.all];
        Get<ListComponent>()!.Fill<MapCard>(maps.Length, (card, index) =>
        {
            if (maps[index] is not { } map)
            {
                card.SetNewLand(pictures);
                card.SetCallback(() => OwnLand.Begin(pictures));
                return;
            }
            card.SetMap(pictures, map);
            card.SetCallback(() => WindowSystem.Show<MapScreen>(screen => screen.OnParametersPass(pictures, map)));
        });
    }
}
