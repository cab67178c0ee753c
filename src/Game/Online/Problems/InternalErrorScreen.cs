using KX.Engine;
using Stage.Input;
using Stage.Windows;
using Stage.Windows.Components;
using Stage.Windows.Layout;
using Stage.Windows.Modules;
using VL2.Managers;
using VL2.ServerApi;
using VL2.UI;
using VL2.UI.Popups;

namespace VL2.Online;

/// <summary>Explains an error to the player, and offers ways to continue. The result is a <see cref="Choice"/>.</summary>
public sealed class InternalErrorScreen : Container
{
    private const float Width = 700, PictureSize = 96;

    /// <summary>
    /// The most lines of the title and of the text. Texts can come from the server, and a longer one would push the buttons off the screen.
    /// </summary>
    private const int MaxLines = 12;

    /// <summary>
    /// The least height of a screen on which the picture is shown. On lower screens the picture would push the buttons off the screen.
    /// </summary>
    private const float MinHeightForPicture = 560;

    private ErrorExplanation errorExplanation = null!;
    private WindowObject server = null!, container = null!;
    private ButtonComponent home = null!;
    private bool onStart;
    private float secondsLeft;
    private TextComponent title = null!, text = null!, timer = null!;
    private ButtonComponent quit = null!, playOn = null!, tryAgain = null!, copy = null!, send = null!, get = null!;

    public InternalErrorScreen() => supportOfflineModeToEnter = supportOfflineModeToExit = true;

    public enum Choice { TryAgain, PlayOn, Quit }

    /// <param name="onStart">Whether the error has occurred while the game starts. Then there is no screen to return to.</param>
    public void OnParametersPass(Error error, bool onStart)
    {
        (errorExplanation, this.onStart) = (ErrorExplanation.Of(error), onStart);
        if (errorExplanation.details != null)
            AnalyticsManager.SendEvent("internal_error", ("code", $"{error.code}"), ("key", error.key ?? ""), ("start", $"{onStart}"));
    }

    /// <summary>Called when the server has saved something. Closes the window if it is about a failure to save.</summary>
    public void OnSaved()
    {
        if (errorExplanation.isAboutSaving && !onStart) Hide();
    }

    public override WindowObject GetNavigationDefault() => tryAgain;

    public override void OnInit()
    {
        base.OnInit();
        var picture = Get<ImageComponent>()!;
        (picture.picture, picture.active) = (errorExplanation.picture, WindowSystem.screen.height >= MinHeightForPicture);
        title.SetText(errorExplanation.title);
        if (errorExplanation.message != null) text.SetValue(errorExplanation.message);
        else text.SetText(errorExplanation.text, errorExplanation.parameters);
        LeadOut(quit, Choice.Quit);
        quit.active = onStart;
        LeadOut(playOn, Choice.PlayOn);
        playOn.active = onStart && errorExplanation.canContinue;
        // The player may have chosen a wrong server. If the sign-in there always fails, they can't reach the settings to choose another one.
        server.active = onStart || (ChosenServer.address != null && !WindowSystem.IsOpen<MatchScreen>());
        home.active = ChosenServer.address != null;
        container.active = !home.active;
        home.SetCallback(EmbeddedServerFallback.RestartAtHome);
        LeadOut(tryAgain, Choice.TryAgain);
        if (!onStart) tryAgain.SetText("Common|Ok");
        GetModule<BackgroundCloseable>()!.enabled = !onStart;
        copy.active = errorExplanation.details != null;
        copy.SetCallback(() => Clipboard.text = errorExplanation.details!);
        send.active = copy.active && SupportContact.isOpen;
        send.SetCallback(() => SupportContact.Ask(errorExplanation.details!));
        get.active = WebLink.CanFollow(errorExplanation.page);
        get.SetCallback(() => WebLink.Follow(errorExplanation.page));
        secondsLeft = errorExplanation.secondsLeft;
        ShowTimeLeft();
    }

    protected override void BuildLayout(UiBuilder ui)
    {
        timer = ui.Text(default, TextRole.Number);
        timer.valueFormat = ValueFormat.Seconds;
        (title, text) = (ui.Text(default, TextRole.Heading), ui.Text());
        title.maxLines = text.maxLines = MaxLines;
        ui.Popup(Width, ui.Image().Size(PictureSize, PictureSize), title, text, timer,
            ui.Centered(send = ui.Button("Problem|Send"), copy = ui.Button("Problem|Copy")), get = ui.Button("Problem|Get"),
            server = ui.Columns(Theme.settingWidth, ui.Stack(container = ui.Text("Server|Title"), home = ui.Button("Server|PlayHere")),
                new ServerButtonComponent()),
            ui.Centered(quit = ui.Button("Problem|Quit"), playOn = ui.Button("Problem|PlayOn"),
                tryAgain = ui.NextButton("Problem|TryAgain")).Margin((0, Theme.smallGap, 0, 0)));
        ui.Module(new BackgroundCloseable());
    }

    protected override void Update(float elapsed)
    {
        base.Update(elapsed);
        if (secondsLeft <= 0) return;
        secondsLeft -= Frame.UnscaledDeltaTime;
        ShowTimeLeft();
        if (secondsLeft <= 0) HideAndEnd((int)Choice.TryAgain);
    }

    private void LeadOut(ButtonComponent button, Choice choice) => button.SetCallback(() => HideAndEnd((int)choice));

    private void ShowTimeLeft()
    {
        timer.active = secondsLeft > 0;
        timer.SetValue(MathF.Ceiling(secondsLeft));
    }
}
