using KX.Engine;
using Stage.Windows;
using Stage.Windows.Components;
using Stage.Windows.Modules;
using VL2.Gameplay.Modules;
using VL2.Gameplay.Story;
using VL2.ServerApi;
using VL2.UI;
using VL2.UI.Components;
using VL2.UI.Popups;

namespace VL2.Matches;

/// <summary>
/// The best moment of a match, to keep or to show to friends. They don't get the picture but the moment, and their own game shows it: so nobody can
/// send anything else.
/// </summary>
public sealed class PhotoScreen : Container
{
    private const float Width = 800, PhotoHeight = 420;

    /// <summary>Friends see how it comes to that.</summary>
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

    protected override void BuildLayout(Ui ui)
    {
        ui.Popup(Width,
            ui.Text(match.FindMap()?.GetTitle() ?? default, TextRole.Heading),
            new PhotoComponent(screenshot.photo, PhotoHeight),
            ui.Centered([new BackButtonComponent(), share, save = ui.NextButton("Photo|Save", "icon/down")]));
        ui.Module(new BackgroundCloseable());
    }

    /// <summary>Among the player's other pictures, where there is such a place.</summary>
    private void Save()
    {
        var pictures = Environment.GetFolderPath(Environment.SpecialFolder.MyPictures);
        var folder = Path.Combine(pictures != "" ? pictures : DataFolder.Path, "Velmora");
        try
        {
            Directory.CreateDirectory(folder);
            var time = DateTimeOffset.FromUnixTimeMilliseconds(match.startBattleTime).LocalDateTime;
            SafeFile.Write(Path.Combine(folder, $"{time:yyyy-MM-dd HH.mm.ss}.png"), screenshot.photo.ToPng());
        }
        catch (Exception error) when (error is IOException or UnauthorizedAccessException)
        {
            Log.Warning($"The picture can't be saved: {error.Message}");
            WindowSystem.Show<InfoScreen>(box => box.OnParametersPass(MessageType.Error, "Photo|NotSaved"));
            return;
        }
        save.SetDisabled();
        WindowSystem.Show<HintScreen>(hint => hint.OnParametersPass("Photo|Saved"));
    }
}
