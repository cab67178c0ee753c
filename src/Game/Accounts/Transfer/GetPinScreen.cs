using KX.Engine;
using Stage.Drawing;
using Stage.Texts;
using Stage.Windows;
using Stage.Windows.Components;
using Stage.Windows.Modules;
using VL2.Online;
using VL2.ServerApi;
using VL2.UI;
using VL2.UI.Components;
using VL2.UI.Popups;

namespace VL2.Accounts;

/// <summary>Shows the code to transfer the player to another device. It is replaced when it expires.</summary>
public sealed class GetPinScreen : Container
{
    /// <summary>Seconds between a failed request for a code and the next one.</summary>
    private const double Pause = 5;
    private const float Width = 640, PaleAlpha = 0.4f;

    private readonly TextComponent code = new() { role = TextRole.BigNumber, textAlign = TextAlign.Center };
    private readonly TextComponent address = new() { role = TextRole.Strong, textAlign = TextAlign.Center };
    private readonly ProgressComponent timeLeft = new();
    private double end, nextLoad;
    private LoadingComponent loading = null!;
    private TextComponent where = null!;

    public GetPinScreen() => supportOfflineModeToEnter = supportOfflineModeToExit = false;

    /// <summary>Opens the window. Players with a password are told to sign in with that on the other device instead.</summary>
    public static void Open()
    {
        if (ChosenServer.access != null && ChosenServer.address is { } server)
            WindowSystem.Show<InfoScreen>(box => box.OnParametersPass("Account|UsePassword", ChosenServer.Describe(server), ChosenServer.userName));
        else WindowSystem.Show<GetPinScreen>();
    }

    public override WindowObject GetNavigationDefault() => Get<ButtonComponent>()!;

    public override void OnInit()
    {
        base.OnInit();
        if (ChosenServer.address is { } server) where.SetText("Account|LeaveServer", ChosenServer.Describe(server));
        else where.SetText("Account|LeaveHome");
        address.active = ChosenServer.address == null;
        Get<ButtonComponent>()!.SetCallback(() => Hide());
        Load();
    }

    protected override void BuildLayout(UiBuilder ui)
    {
        loading = new LoadingComponent(ui.Column(code, address, timeLeft));
        ui.Popup(Width, ui.Text("Account|Leave", TextRole.Heading), where = ui.Text(), loading, ui.Text("Account|ComesAlong", TextRole.Small),
            ui.NextButton("Common|Ok"));
        ui.Module(new BackgroundCloseable());
    }

    protected override void Update(float elapsed)
    {
        base.Update(elapsed);
        timeLeft.SetValue((float)((end - Frame.RealTime) / Constants.PinLifetime));
        code.alpha = Frame.RealTime < end ? 1 : PaleAlpha;
        if (Frame.RealTime >= nextLoad) Load();
    }

    private void Load()
    {
        nextLoad = double.PositiveInfinity;
        loading.Load(onEnd => NetworkManager.GetPin(response =>
        {
            if (response.data?.code is { } pin) SetPin(pin);
            else nextLoad = Frame.RealTime + Pause;
            onEnd(response.data != null);
        }));
    }

    /// <summary>Shows the code in two halves, which are easier to remember.</summary>
    internal void SetPin(string pin)
    {
        loading.SetFilled();
        code.SetValue($"{Spread(pin[..(pin.Length / 2)])}  {Spread(pin[(pin.Length / 2)..])}");
        if (ChosenServer.own is { } server) address.SetText(() => Localization.Get("Account|Address", PublicAddress.Describe(server)));
        end = nextLoad = Frame.RealTime + Constants.PinLifetime;

        static string Spread(string signs) => string.Join('\u2009', signs.ToCharArray());
    }
}
