using KX;
using Stage.Drawing;
using Stage.Windows;
using Stage.Windows.Components;
using Stage.Windows.Modules;
using VL2.Gameplay.Modules;
using VL2.Gameplay.Summary;
using VL2.Managers;
using VL2.ServerApi;
using VL2.UI;
using VL2.UI.Components;

namespace VL2.Matches;

/// <summary>
/// Shows a picture of the best moment of a match. The player can save the picture, or share the replay from shortly before that moment.
/// </summary>
public sealed class PhotoScreen : Container
{
    private const float Width = 800, PhotoHeight = 420;

    /// <summary>The number of ticks from the start of the shared replay to the moment of the picture.</summary>
    private const int TicksBefore = 150;

    private readonly ShareButtonComponent share = new();
    private PlayedMatch match = null!;
    private ScreenshotsModule.Screenshot screenshot = null!;

    private ButtonComponent save = null!;

    public void OnParametersPass(PlayedMatch match, ScreenshotsModule.Screenshot screenshot) => (this.match, this.screenshot) = (match, screenshot);

    public override void OnInit()
    {
        base.OnInit();
        share.SetThing(ChatCommand.Replay, match.matchId, long.Max(0, screenshot.tick - TicksBefore));
        save.SetCallback(Save);
    }

    protected override void BuildLayout(UiBuilder ui)
    {
        ui.Popup(Width,
            ui.Text(match.FindMap()?.GetTitle() ?? default, TextRole.Heading),
            new PhotoComponent(screenshot.photo, PhotoHeight),
            ui.Centered([new BackButtonComponent(), share, save = ui.NextButton("Photo|Save", "icon/down")]));
        ui.Module(new BackgroundCloseable());
    }

    private void Save()
    {
        var time = TimeManager.JavaTimeStampToDateTime(match.startBattleTime);
        if (PhotoSaver.Save(screenshot.photo, $"{time:yyyy-MM-dd HH.mm.ss}")) save.SetDisabled();
    }
}

/// <summary>A photo from a match, shown on paper.</summary>
internal sealed class PhotoComponent(Photo photo, float height)
    : PaperComponent(new(ScreenshotsModule.SCREEN_WIDTH, ScreenshotsModule.SCREEN_HEIGHT), height)
{
    protected override void DrawPicture(Painter painter, Rect bounds) => painter.Draw(photo, bounds, Color.white);
}
