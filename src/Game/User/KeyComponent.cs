using KX;
using Stage.Input;
using Stage.Windows;
using Stage.Windows.Components;
using Stage.Windows.Surfaces;
using VL2.Gameplay.Modules.Input;
using VL2.Profiles;

namespace VL2.User;

/// <summary>A key of the drawn keyboard: what is printed on it, and a picture of what it does in a battle.</summary>
internal sealed class KeyComponent : ButtonComponent
{
    private const float Edge = 6, PictureShare = 0.66f, PrintHeight = 24, WordsShare = 0.62f;

    private readonly KeyboardComponent keyboard;
    private readonly TextComponent print = new() { role = TextRole.Strong, maxLines = 1, bestFit = true };

    public KeyComponent(KeyboardComponent keyboard, Key key)
    {
        (this.keyboard, this.key) = (keyboard, key);
        (kind, padding) = (ButtonKind.Card, 0);
        box.minimum = default;
        label.role = TextRole.Badge;
        print.SetValue(KeyPrompt.NameOf(key));
        Add(print);
        SetCallback(() => keyboard.Press(this));
    }

    public Key key { get; }

    /// <summary>What the key does; null if it does nothing yet.</summary>
    public InputAction? action { get; private set; }

    public string title => action is { } known ? KeyboardComponent.GetTitle(known) : KeyPrompt.NameOf(key);

    public override string description => $"button \"{title}\"";

    public void SetInfo(InputAction? action, KeyPicture picture, bool isTaken)
    {
        this.action = action;
        SetIcon(picture.icon);
        icon.ownerColor = HeroesManager.instance.leader.GetLook().color;
        SetValue(picture.words);
        SetColor(isTaken ? Theme.accent : action == null ? Color.Lerp(Theme.disabled, Theme.parchment, 0.5f) : null);
    }

    public override bool OnKey(Key key, bool repeated) => keyboard.Hear(key, repeated);

    protected override void ArrangeParts()
    {
        var face = new Rect(Edge, Edge, size.x - 2 * Edge, size.y - 2 * Edge - ButtonSurface.Lip);
        var side = MathF.Min(face.height + Edge, face.width * PictureShare);
        print.Arrange(new(face.x, Edge / 2, face.width, MathF.Min(PrintHeight, face.height)));
        var place = new Rect(face.xMax - side, face.yMax - side, side, side);
        icon.Arrange(place);
        label.Arrange(new(face.x, face.yMax - face.height * WordsShare, face.width, face.height * WordsShare));
    }
}
