using Stage.Windows;
using VL2.UI;

namespace VL2.Accounts;

/// <summary>
/// Asks whether the game may tell the server how it is played. Yes and no look alike, and whoever leaves without an answer has said no.
/// </summary>
public sealed partial class GDPRScreen : Container
{
    private Action<bool> callback = null!;
    private bool answer;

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

    private void Answer(bool isYes)
    {
        answer = isYes;
        Hide();
    }
}
