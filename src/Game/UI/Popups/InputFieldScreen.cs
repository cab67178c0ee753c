using Stage.Windows;
using Stage.Windows.Components;
using VL2.UI.Components;

namespace VL2.UI.Popups;

/// <summary>Asks the player for a text, which the caller checks.</summary>
public sealed class InputFieldScreen : Container
{
    private TextComponent textComponent = null!;
    private InputFieldComponent inputFieldComponent = null!;
    private ButtonComponent cancelButton = null!;
    private ButtonComponent okButton = null!;
    private Group otherButtons = null!;

    private readonly List<(string name, Action go)> otherWays = [];
    private string text = "";
    private string placeHolder = "";
    private string written = "";
    private bool isSecret;
    private Action<string, Action>? onValidate;

    /// <param name="written">The initial text, which is selected, so that typing replaces it.</param>
    /// <param name="isSecret">Whether the text is hidden, like a password.</param>
    public void OnParametersPass(string text, string placeHolder, string written = "", bool isSecret = false)
        => (this.text, this.placeHolder, this.written, this.isSecret) = (text, placeHolder, written, isSecret);

    /// <summary>
    /// Sets the function that checks the text. Its second parameter closes the window, and has to be called if the text is accepted.
    /// </summary>
    public void SetCallback(Action<string, Action> onValidate) => this.onValidate = onValidate;

    /// <summary>Adds a button for an action that needs no text.</summary>
    /// <param name="name">The text itself, and not its key: a server could add a text with the address of another server as its key.</param>
    public void Offer(string name, Action go) => otherWays.Add((name, go));

    public override WindowObject GetNavigationDefault() => inputFieldComponent;

    public override void OnInit()
    {
        base.OnInit();
        textComponent.SetValue(text);
        inputFieldComponent.SetPlaceholder(placeHolder);
        inputFieldComponent.text = written;
        inputFieldComponent.isSecret = isSecret;
        otherButtons.active = otherWays.Count > 0;
        foreach (var (name, go) in otherWays)
        {
            var button = otherButtons.Add(new ButtonComponent());
            button.SetValue(name);
            button.SetCallback(go);
        }
        cancelButton.SetCallback(() => Hide());
        okButton.SetText("Common|Ok");
        okButton.SetCallback(Validate);
        inputFieldComponent.Submitted += () => okButton.OnClick();
    }

    /// <summary>Selects the input field and its text, so that the player can replace the text at once.</summary>
    public override void OnShowEnd()
    {
        base.OnShowEnd();
        if (activeState != ActiveState.Active) return;
        WindowInput.Select(inputFieldComponent);
        inputFieldComponent.SelectText();
    }

    protected override void BuildLayout(UiBuilder ui)
    {
        ui.Popup(560, textComponent = ui.Text(), inputFieldComponent = ui.InputField(), ui.Centered(otherButtons = ui.Column()),
            ui.Centered(cancelButton = BackButtonComponent.Cancel(), okButton = ui.NextButton()));
    }

    private void Validate() => onValidate?.Invoke(inputFieldComponent.text, () => HideAndEnd());
}
