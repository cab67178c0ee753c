using Stage.Windows;
using Stage.Windows.Components;
using Stage.Windows.Layout;
using Stage.Windows.Modules;
using VL2.UI;
using VL2.UI.Popups;

namespace VL2.Accounts;

/// <summary>Asks for consent to collect usage statistics. Both buttons look the same, and closing the window counts as a refusal.</summary>
public sealed class GDPRScreen : Container
{
    private const float Width = 600;

    private Action<bool> callback = null!;
    private bool answer;
    private ButtonComponent no = null!, yes = null!;

    public void OnParametersPass(Action<bool> callback) => this.callback = callback;

    public override WindowObject? GetNavigationDefault() => no;

    public override void OnInit()
    {
        base.OnInit();
        no.SetCallback(() => Answer(false));
        yes.SetCallback(() => Answer(true));
    }

    public override void OnHideBegin()
    {
        base.OnHideBegin();
        callback(answer);
    }

    protected override void BuildLayout(UiBuilder ui)
    {
        ui.Popup(Width, ui.Text("GDPR|Title", TextRole.Heading), ui.Text("GDPR|Text"),
            ui.Centered(new WebLinkComponent("GDPR|More", "Links|PRIVACY"), new WebLinkComponent("GDPR|Terms", "Links|TERMS")),
            ui.Centered(
                no = ui.Button("GDPR|No").MinWidth(Theme.buttonWidth), yes = ui.Button("GDPR|Yes").MinWidth(Theme.buttonWidth))
                .Margin((0, Theme.smallGap, 0, 0)));
        ui.Module(new BackgroundCloseable());
    }

    private void Answer(bool isAccepted)
    {
        answer = isAccepted;
        Hide();
    }
}
