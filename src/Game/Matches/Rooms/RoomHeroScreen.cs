using Stage.Drawing;
using Stage.Windows;
using Stage.Windows.Components;
using Stage.Windows.Modules;
using VL2.Heroes;
using VL2.Managers.Rooms;
using VL2.UI;

namespace VL2.Matches;

/// <summary>The player changes their hero while they are in a room. The other players see the choice at once.</summary>
public sealed class RoomHeroScreen : Container
{
    private const float Width = 760;

    private Pictures pictures = null!;
    private Room room = null!;

    private ButtonComponent done = null!;

    public void OnParametersPass(Pictures pictures, Room room) => (this.pictures, this.room) = (pictures, room);

    public override void OnInit()
    {
        base.OnInit();
        done.SetCallback(() => Hide());
    }

    protected override void BuildLayout(UiBuilder ui)
    {
        var choice = new LeaderChoiceComponent(pictures, hero => !room.matchingResult.AllowsHero(hero)) { isForRoom = true };
        ui.Popup(Width, ui.Text("Room|Hero", TextRole.Heading), choice, ui.Text("Room|SameStrength", TextRole.Small),
            ui.Centered(choice.MakeLuckButton(), done = ui.NextButton("Options|Done")));
        ui.Module(new BackgroundCloseable());
    }
}
