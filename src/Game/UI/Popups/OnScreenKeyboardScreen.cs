using Stage.Input;
using Stage.Texts;
using Stage.Windows;
using Stage.Windows.Components;
using VL2.UI.Prompts;

namespace VL2.UI.Popups;

/// <summary>An on-screen keyboard for gamepads. When it closes, its text is copied to an input field.</summary>
public sealed partial class OnScreenKeyboardScreen : Container
{
    private const string Signs = "1234567890 -_.,:;!?'\" @#&/()+*=%";

    /// <summary>Seconds until a held button deletes the next letter: at first, and then for each further letter.</summary>
    private const float FirstRepeat = 0.4f, NextRepeat = 0.07f;

    /// <summary>
    /// The letters of each page, row by row. The player's alphabet comes first, then digits and symbols, then the alphabets of all other languages.
    /// </summary>
    private readonly string[] pages;

    private InputFieldComponent field = null!;
    private int page;
    private bool isCapital;
    private float untilRepeat;

    public OnScreenKeyboardScreen()
    {
        var letters = Localization.GetInAllLanguages("Letters|Rows");
        pages = [letters[Localization.languageIndex], Signs, .. letters.Where((_, language) => language != Localization.languageIndex)];
    }

    internal override ButtonPrompt[] ownPrompts
        => [new("Letters|Delete", PadButton.West), new("Letters|Space", PadButton.North), new("Options|Done", PadButton.Start)];

    /// <param name="field">The input field to edit.</param>
    public void OnParametersPass(InputFieldComponent field) => this.field = field;

    /// <summary>Starts in the middle of the keyboard, to keep distances short.</summary>
    public override WindowObject GetNavigationDefault() => rows[1].Children.OfType<ButtonComponent>().ElementAt(4);

    public override void OnInit()
    {
        base.OnInit();
        line.Follow(field);
        line.OnFocusGained(); // shows the text cursor, although a letter is selected
        capitals.SetCallback(() => Show(page, !isCapital));
        turn.SetCallback(() => Show((page + 1) % pages.Length, isCapital: false));
        space.SetCallback(() => line.OnText(" "));
        done.SetCallback(Finish);
        Show(0, isCapital: false);
    }

    /// <summary>Copies the text to the field however the keyboard is closed, so that the player can continue later.</summary>
    public override void OnHideBegin()
    {
        base.OnHideBegin();
        field.Write(line.text);
    }

    public override bool OnPadButton(PadButton button)
    {
        if (button == PadButton.West) line.OnKey(Key.Backspace, false);
        else if (button == PadButton.North) line.OnText(" ");
        else if (button == PadButton.LeftShoulder) line.OnKey(Key.Left, false);
        else if (button == PadButton.RightShoulder) line.OnKey(Key.Right, false);
        else if (button == PadButton.Start) Finish();
        else return base.OnPadButton(button);
        return true;
    }

    /// <summary>Also accepts text from a real keyboard.</summary>
    public override bool OnText(string text) => line.OnText(text);

    public override bool OnKey(Key key, bool repeated) => key is Key.Backspace or Key.Delete ? line.OnKey(key, repeated) : base.OnKey(key, repeated);

    protected override void Update(float elapsed)
    {
        base.Update(elapsed);
        untilRepeat = LastInputDevice.pad.IsDown(PadButton.West) ? untilRepeat - elapsed : FirstRepeat;
        if (untilRepeat > 0) return;
        untilRepeat = NextRepeat;
        line.OnKey(Key.Backspace, true);
    }

    private void Show(int page, bool isCapital)
    {
        (this.page, this.isCapital) = (page, isCapital);
        var written = pages[page].Split(' ');
        foreach (var (index, row) in rows.Index())
            foreach (var (column, key) in row.Children.OfType<ButtonComponent>().Index())
            {
                key.active = column < written[index].Length;
                if (!key.active) continue;
                var letter = written[index][column].ToString();
                if (isCapital) letter = letter.ToUpperInvariant();
                key.SetValue(letter);
                key.SetCallback(() => Write(letter));
            }
        capitals.kind = isCapital ? ButtonKind.Next : ButtonKind.Quiet;
        capitals.SetEnabledState(pages[page] != Signs);
        turn.SetValue(pages[(page + 1) % pages.Length][..3]);
    }

    /// <summary>Writes a letter. After a capital letter, the keyboard switches back to lower case.</summary>
    private void Write(string letter)
    {
        line.OnText(letter);
        if (isCapital) Show(page, isCapital: false);
    }

    /// <summary>Submits the text, like Enter on a real keyboard.</summary>
    private void Finish()
    {
        Hide();
        field.OnKey(Key.Enter, false);
    }
}
