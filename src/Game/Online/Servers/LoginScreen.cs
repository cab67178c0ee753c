using Stage.Windows;
using Stage.Windows.Components;
using VL2.ServerApi;
using VL2.UI;
using static VL2.Online.InternalErrorScreen;

namespace VL2.Online;

/// <summary>
/// For servers that want a name and a password. Who is new there registers by entering. It ends like the window for all that keeps
/// players outside: <see cref="Way.TryAgain"/> means that the server knows them now.
/// </summary>
public sealed partial class LoginScreen : Container
{
    private InputFieldComponent userName = null!, password = null!;
    private TextComponent fault = null!;
    private ButtonComponent enter = null!;

    public override WindowObject GetNavigationDefault() => userName;

    public override void OnInit()
    {
        base.OnInit();
        userName.text = ChosenServer.userName;
        fault.active = false;
        userName.Submitted += () => WindowInput.Select(password);
        password.Submitted += () => enter.OnClick();
        enter.SetCallback(Enter);
        quit.SetCallback(() => HideAndEnd((int)Way.Quit));
        playOn.SetCallback(() => HideAndEnd((int)Way.PlayOn));
    }

    /// <summary>The player can write at once.</summary>
    public override void OnShowEnd()
    {
        base.OnShowEnd();
        if (activeState == ActiveState.Active) WindowInput.Select(userName.text == "" ? userName : password);
    }

    private void Enter()
    {
        enter.SetDisabled();
        NetworkManager.Auth(userName.text, password.text, answer =>
        {
            enter.SetEnabled();
            if (answer.error is { } error) Refuse(error);
            else Keep(answer.data?.token);
        });
    }

    private void Refuse(Error error)
    {
        fault.SetText(error.GetLocalizationKey());
        fault.active = true;
    }

    private void Keep(string? token)
    {
        (ChosenServer.access, ChosenServer.userName) = (token, userName.text.Trim());
        HideAndEnd((int)Way.TryAgain);
    }
}
