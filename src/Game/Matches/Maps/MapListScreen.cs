using Stage.Drawing;
using Stage.Windows;
using Stage.Windows.Components;
using VL2.Gameplay;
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
        var maps = MapOrder.all.ToArray();
        Get<ListComponent>()!.Fill<MapCard>(maps.Length, (card, index) =>
        {
            card.SetMap(pictures, maps[index]);
            card.SetCallback(() => WindowSystem.Show<MapScreen>(screen => screen.OnParametersPass(pictures, maps[index])));
        });
    }
}
