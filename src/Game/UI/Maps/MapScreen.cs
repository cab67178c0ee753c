using Stage.Drawing;
using Stage.Windows;
using Stage.Windows.Components;
using VL2.Database;
using VL2.Managers.Multiplayer;
using VL2.UI.BattlePreparing.Waiting;

namespace VL2.UI.Maps;

/// <summary>One map in large, with its idea and those who can play on it.</summary>
public sealed partial class MapScreen : LayoutWindow
{
    private Pictures pictures = null!;
    private MapHeader map = null!;

    public void OnParametersPass(Pictures pictures, MapHeader map) => (this.pictures, this.map) = (pictures, map);

    public override void OnInit()
    {
        base.OnInit();
        Get<PageComponent>()!.title.SetText(map.GetTitle());
        Get<MapPictureComponent>()!.SetMap(pictures, map, atOnce: true);
        Get<TextComponent>(Tag.Tag1)!.SetText(map.GetDescription());
        Get<ButtonComponent>(Tag.Tag2)!.SetCallback(Play);
        Get<ListComponent>()!.Fill<SeatComponent>(map.players!.Length, (seat, index) => seat.SetSeat(map.players[index]));
    }

    private void Play()
    {
        var match = new Matching.Parameters { emulator = true, mapId = map.mapId };
        WindowSystem.Show<WaitingScreen>(screen => screen.OnParametersPass(pictures, match));
    }
}
