using KX;
using Stage.Input;
using Stage.Texts;
using Stage.Windows;
using Stage.Windows.Components;
using Stage.Windows.Layout;
using Stage.Windows.Surfaces;
using VL2.Gameplay;
using VL2.Gameplay.Modules.Input;
using VL2.Profiles;

namespace VL2.User;

/// <summary>
/// An on-screen keyboard that shows the function of each key in battles. The player can move a function by pressing its key on the screen and then
/// another key, there or on the real keyboard.
/// </summary>
internal sealed class KeyboardComponent : WindowComponent
{
    private const float Gap = 5, KeyShape = 0.72f, MinHeight = 66, Columns = 13, UsualWidth = 3.5f, EscapeWidth = 3.8f;

    /// <summary>The left offset of each row and the width of its keys, in units of a normal key.</summary>
    private static readonly (float left, float width, Key[] keys)[] rows =
    [
        (0, 1, [Key.Backquote, .. Range(Key.Digit1, 9), Key.Digit0, Key.Minus, Key.Plus]),
        (1.5f, 1, [Key.Q, Key.W, Key.E, Key.R, Key.T, Key.Y, Key.U, Key.I, Key.O, Key.P]),
        (1.75f, 1, [Key.A, Key.S, Key.D, Key.F, Key.G, Key.H, Key.J, Key.K, Key.L]),
        (2.25f, 1, [Key.Z, Key.X, Key.C, Key.V, Key.B, Key.N, Key.M, Key.Comma, Key.Period, Key.Slash]),
        (4, 5, [Key.Space]),
    ];

    private readonly Action<Func<string>?> tell;
    private readonly Player? player;
    private readonly KeyboardKeyComponent[][] keys;

    /// <summary>Restores the default keys.</summary>
    private readonly ButtonComponent usual = new();

    /// <summary>Shows the key to go back, which can't be changed.</summary>
    private readonly Group escape = new() { layout = LineLayout.Row(Theme.smallGap, Align.Center) };
    private KeyboardKeyComponent? pointedAt;

    /// <summary>The action that is being assigned to a new key.</summary>
    private InputAction? taken;

    /// <param name="tell">Shows a message: the function of a key, an instruction or a result.</param>
    /// <param name="player">The player whose cards are shown on the keys; null outside battles.</param>
    public KeyboardComponent(Action<Func<string>?> tell, Player? player)
    {
        (this.tell, this.player) = (tell, player);
        keys = [.. rows.Select(row => row.keys.Select(key => Add(new KeyboardKeyComponent(this, key))).ToArray())];
        Add(escape).Add(KeyPrompt.InList(Key.Escape, PadButton.East).Align(Align.Center));
        escape.Add(new TextComponent { maxLines = 2, bestFit = true }.Grow().Align(Align.Center)).SetText("Keys|Back");
        Add(usual).SetText("Keys|Usual");
        usual.SetCallback(() =>
        {
            KeyBindings.ResetToDefaults();
            PutBack();
        });
        Refresh();
    }

    public static string GetTitle(InputAction action) => Localization.Get($"Keys|{action}");

    public override Vector2 Measure(Vector2 available) => new(available.x, rows.Length * GetRowHeight(available.x));

    private void Refresh()
    {
        usual.SetEnabledState(KeyBindings.areChanged);
        foreach (var key in keys.SelectMany(row => row))
        {
            InputAction? action = KeyBindings.config.keyboardsItems.Where(item => item.key == key.key && !InputActionPicture.IsToCome(item.action))
                .Select(item => (InputAction?)item.action).FirstOrDefault();
            key.SetInfo(action, action is { } known ? InputActionPicture.Of(known, player) : default, isTaken: action != null && action == taken);
        }
    }

    /// <summary>Handles a press on a key of the on-screen keyboard.</summary>
    internal void Press(KeyboardKeyComponent key)
    {
        WindowInput.Select(key);
        if (taken != null) Put(key.key);
        else if (key.action is { } action)
        {
            taken = action;
            tell(() => Localization.Get("Keys|Press", GetTitle(action)));
            Refresh();
        }
    }

    /// <summary>Handles a press on a key of the real keyboard.</summary>
    internal bool HandleKey(Key key, bool repeated)
    {
        if (taken == null) return false;
        if (repeated) return true;
        if (key == Key.Escape) PutBack();
        else if (KeyBindings.CanBeGiven(key)) Put(key);
        else tell(() => Localization.Get("Keys|Fixed", KeyPrompt.NameOf(key)));
        return true;
    }

    protected override void Update(float elapsed)
    {
        base.Update(elapsed);
        var now = WindowInput.Hovered.OfType<KeyboardKeyComponent>().FirstOrDefault() ?? WindowInput.Selected as KeyboardKeyComponent
            ?? keys.SelectMany(row => row).FirstOrDefault(key => key.state == ButtonState.Pressed); // for touch input, which has no hover state
        if (taken != null && now == null) PutBack(); // cancelled, because no key is pointed at or selected any more
        if (now == pointedAt) return;
        pointedAt = now;
        if (taken == null) tell(now is { action: not null } ? () => $"{KeyPrompt.NameOf(now.key)}: {now.title}" : null);
    }

    protected override void ArrangeParts()
    {
        var (unit, height) = (size.x / Columns, GetRowHeight(size.x));
        escape.Arrange(new(0, (rows.Length - 1) * height, EscapeWidth * unit, height - Gap));
        usual.Arrange(new(size.x - UsualWidth * unit, (rows.Length - 1) * height, UsualWidth * unit, height - Gap));
        foreach (var (row, (left, width, _)) in rows.Index())
            foreach (var (column, key) in keys[row].Index())
                key.Arrange(new((left + column * width) * unit, row * height, width * unit - Gap, height - Gap));
    }

    private static float GetRowHeight(float width) => MathF.Max(MinHeight, width / Columns * KeyShape);

    private static IEnumerable<Key> Range(Key first, int count) => Enumerable.Range((int)first, count).Select(key => (Key)key);

    private void Put(Key key)
    {
        var action = taken!.Value;
        PutBack(KeyBindings.Give(action, key) is { } other && !InputActionPicture.IsToCome(other)
            ? () => Localization.Get("Keys|Swapped", KeyPrompt.NameOf(key), GetTitle(other),
                KeyPrompt.NameOf(KeyBindings.config.GetKeyboardButton(other)))
            : null);
    }

    private void PutBack(Func<string>? news = null)
    {
        taken = null;
        tell(news);
        Refresh();
    }
}

/// <summary>A key of the on-screen keyboard, with its label and a picture of its function.</summary>
internal sealed class KeyboardKeyComponent : ButtonComponent
{
    private const float Edge = 6, PictureShare = 0.66f, KeyNameHeight = 24, WordsShare = 0.62f;

    private readonly KeyboardComponent keyboard;
    private readonly TextComponent keyName = new() { role = TextRole.Strong, maxLines = 1, bestFit = true };

    public KeyboardKeyComponent(KeyboardComponent keyboard, Key key)
    {
        (this.keyboard, this.key) = (keyboard, key);
        (kind, padding) = (ButtonKind.Card, 0);
        box.minimum = default;
        label.role = TextRole.Badge;
        keyName.SetText(() => KeyPrompt.NameOf(key));
        Add(keyName);
        SetCallback(() => keyboard.Press(this));
    }

    public Key key { get; }

    /// <summary>The function of the key; null if it has none.</summary>
    public InputAction? action { get; private set; }

    public string title => action is { } known ? KeyboardComponent.GetTitle(known) : KeyPrompt.NameOf(key);

    public override string description => $"button \"{title}\"";

    /// <summary>
    /// True only for the selected key. Otherwise the start of a press would select the key and scroll it into view, and the end of the press would
    /// miss it.
    /// </summary>
    public override bool isFocusable => WindowInput.Selected == this;

    public void SetInfo(InputAction? action, InputActionPicture picture, bool isTaken)
    {
        this.action = action;
        SetIcon(picture.icon);
        icon.ownerColor = HeroesManager.instance.leader.GetLook().color;
        SetValue(picture.words);
        SetColor(isTaken ? Theme.accent : action == null ? Color.Lerp(Theme.disabled, Theme.parchment, 0.5f) : null);
    }

    public override bool OnKey(Key key, bool repeated) => keyboard.HandleKey(key, repeated);

    protected override void ArrangeParts()
    {
        var face = new Rect(Edge, Edge, size.x - 2 * Edge, size.y - 2 * Edge - ButtonSurface.Lip);
        var side = MathF.Min(face.height + Edge, face.width * PictureShare);
        keyName.Arrange(new(face.x, Edge / 2, face.width, MathF.Min(KeyNameHeight, face.height)));
        var bounds = new Rect(face.xMax - side, face.yMax - side, side, side);
        icon.Arrange(bounds);
        label.Arrange(new(face.x, face.yMax - face.height * WordsShare, face.width, face.height * WordsShare));
    }
}
