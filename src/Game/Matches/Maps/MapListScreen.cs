using KX.Engine;
using Stage.Drawing;
using Stage.Windows;
using Stage.Windows.Components;
using VL2.Database;
using VL2.Matches.Replays;
using VL2.UI;
using VL2.User;

namespace VL2.Matches;

/// <summary>All maps with their pictures, to choose one.</summary>
public sealed partial class MapListScreen : Container
{
    private Pictures pictures = null!;
    private Action? openGallery;

    /// <param name="openGallery">For developers; players have no button for it.</param>
    public void OnParametersPass(Pictures pictures, Action? openGallery) => (this.pictures, this.openGallery) = (pictures, openGallery);

    public override WindowObject? GetNavigationDefault() => Get<MapCard>();

    public override void OnInit()
    {
        base.OnInit();
        var gallery = Get<ButtonComponent>(Tag.Tag2)!;
        gallery.active = openGallery != null;
        gallery.SetCallback(openGallery);
        Get<ButtonComponent>(Tag.Tag1)!.SetCallback(() => WindowSystem.Show<SettingsScreen>());
        Get<ButtonComponent>(Tag.Tag3)!.SetCallback(Application.Quit);
        Get<ButtonComponent>(Tag.Tag4)!.SetCallback(ShowReplays);
        Get<PlayComponent>()!.SetCallback(() => WaitingScreen.Search(pictures));
        var maps = MapOrder.all.ToArray();
        Get<ListComponent>()!.Fill<MapCard>(maps.Length, (card, index) =>
        {
            card.SetMap(pictures, maps[index]);
            card.SetCallback(() => WindowSystem.Show<MapScreen>(screen => screen.OnParametersPass(pictures, maps[index])));
        });
    }

    public override void OnShowEnd()
    {
        base.OnShowEnd();
        Task.Run(() => RulesMark.Current); // whoever plays needs it, and to count it takes a moment
    }

    private void ShowReplays()
        => WindowSystem.Show<ReplaysScreen>(screen => screen.OnParametersPass(pictures, ReplaysManager.instance.LoadHeaders(), ServerReplayStorage.LoadHeaders()));
}
