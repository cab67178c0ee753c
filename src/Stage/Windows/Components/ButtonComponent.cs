using KX;
using KX.Content;
using Stage.Drawing;
using Stage.Scene;
using Stage.Sounds;
using Stage.Windows.Layout;
using Stage.Windows.Surfaces;

namespace Stage.Windows.Components;

/// <summary>Something to press: it gives way under the finger, springs back and is heard.</summary>
public partial class ButtonComponent : WindowComponent, ISurface
{
    private readonly ButtonColors colors = new();
    private readonly Badge badge = new();
    private Action? pressed;
    private ButtonSurface? surface;

    public ButtonComponent()
    {
        layout = LineLayout.Row(4, Windows.Align.Center);
        padding = new(12, 6, 12, 6 + ButtonSurface.Lip);
        icon = Add(new IconComponent { active = false }.Align(Align.Center));
        label = Add(new LabelComponent { role = TextRole.Button, textAlign = TextAlign.Center, bestFit = true, active = false }.Margin((6, 0)));
        box.minimum = new(Theme.buttonHeight, Theme.buttonHeight);
    }

    /// <summary>The button's own label, which a search for a text must not take for the window's.</summary>
    private sealed class LabelComponent : TextComponent
    {
        private bool hasText;

        public override string? description => null;

        public int mostLines
        {
            get;
            set
            {
                field = value;
                OnTextChanged();
            }
        } = 2;

        /// <summary>
        /// One word stays in one line, in smaller letters if need be. A label that somebody has hidden stays hidden when it changes its language.
        /// </summary>
        protected override void OnTextChanged()
        {
            maxLines = text.Contains(' ') ? mostLines : 1;
            if (Utilities.Set(ref hasText, text.Length > 0)) active = hasText;
        }
    }

    private sealed class IconComponent : ImageComponent
    {
        public override string? description => null;
    }

    public TextComponent label { get; }

    /// <summary>The most lines for a label of several words.</summary>
    public int mostLines { set => ((LabelComponent)label).mostLines = value; }

    public ImageComponent icon { get; }

    public SoundId sound { get; set; } = Theme.pressSound;

    public ButtonKind kind
    {
        get;
        set
        {
            if (field == value) return;
            field = value;
            InvalidateLayout(); // it can have become the way on, which has to be seen
        }
    }

    /// <summary>Whether the button is a way on or out of its window, which is seen without scrolling.</summary>
    public bool isWay
    {
        get => field || kind == ButtonKind.Next;
        set;
    }

    public override bool staysInView => isWay;

    /// <summary>Whether the button takes what is the player's already, so that it does no harm to press it once too often.</summary>
    public bool isGift { get; set; }

    /// <summary>
    /// Whether a press only leads on: it costs nothing, decides nothing and reaches nobody else. Whoever has used the mouse doesn't have to select
    /// such a button before they press Enter.
    /// </summary>
    public bool leadsOn { get; set; }

    /// <summary>A press spends something, so keys never begin there: whoever presses one too often would pay for it.</summary>
    public virtual bool isPaid => false;

    /// <summary>The name by which lessons in the menus find the button.</summary>
    public string? tutorialTag { get; set; }

    public bool interactable { get; private set; } = true;

    /// <summary>Tells whoever presses it while it is disabled why it is.</summary>
    public Action? excuse { get; set; }

    /// <summary>Whether a press only tells why the button is disabled.</summary>
    internal bool isExcused => !interactable && excuse != null;

    public ButtonState state => !interactable ? ButtonState.Disabled
        : isDown ? ButtonState.Pressed
        : isPointedAt ? ButtonState.Highlighted
        : ButtonState.Normal;

    public Color ink => kind switch
    {
        ButtonKind.Card => Theme.ink,
        ButtonKind.Bare => parent?.FindUp<ISurface>()?.ink ?? Theme.chalk,
        _ => Theme.chalk,
    };

    public Color paleInk => ink;

    public bool isPainted => kind != ButtonKind.Bare;

    public override bool takesPointer => true;

    /// <summary>Whoever plays without a pointer also finds those that can say why they are disabled.</summary>
    public override bool isSelectable => interactable || excuse != null;

    public override string? description
        => $"button \"{(label.active ? label.text : icon.picture)}\"{(badge.count > 0 ? $" ({badge.count})" : "")}{(interactable ? "" : " disabled")}";

    public void SetText(LocalizationKey key, params object?[] parameters) => label.SetText(key, parameters);

    /// <inheritdoc cref="TextComponent.SetText(Func{string})"/>
    public void SetText(Func<string> compose) => label.SetText(compose);

    public void SetValue(string? value) => label.SetValue(value);

    public void SetIcon(PictureId picture)
    {
        icon.picture = picture;
        icon.active = !picture.isEmpty;
    }

    /// <summary>Shows how many things wait behind the button.</summary>
    public void SetCount(int count) => badge.count = count;

    public void SetEnabled() => SetEnabledState(true);
    public void SetDisabled() => SetEnabledState(false);

    public virtual void SetEnabledState(bool state)
    {
        interactable = state;
        icon.look = state ? Look.Normal : Look.Grey;
    }

    /// <summary>A colour of its own in place of the theme's; the other states follow it.</summary>
    public void SetColor(Color? color) => SetColor(ButtonState.Normal, color);
    public void SetColor(ButtonState state, Color? color) => colors.SetFace(state, color);

    /// <summary>Sets what a press does, in place of all that was said before.</summary>
    public void SetCallback(Action? callback) => pressed = callback;
    public void AddCallback(Action callback) => pressed += callback;
    public void RemoveCallback(Action callback) => pressed -= callback;

    public override bool OnSubmit() => isVisible && OnClick();

    /// <summary>A press by pointer, key or gamepad. The answer says whether it counted.</summary>
    public virtual bool OnClick()
    {
        if (!interactable)
        {
            Sound.Play(Theme.deniedSound);
            excuse?.Invoke();
            return false;
        }
        Sound.Play(sound);
        motion.Release();
        pressed?.Invoke();
        return true;
    }

    protected override void Draw(Painter painter)
    {
        if (kind == ButtonKind.Bare) return;
        var color = colors.FaceIn(state, kind);
        if (surface == null || surface.color != color || surface.isDown != isDown)
            surface = new(color, Theme.buttonRadius, isDown);
        painter.Draw(surface, rect, Color.white);
    }

    /// <summary>What stands on the face sinks with it.</summary>
    protected override void DrawChildren(Painter painter)
    {
        var sinks = isDown && kind != ButtonKind.Bare;
        if (sinks) painter.Push(Transform2D.identity with { ty = ButtonSurface.Travel });
        base.DrawChildren(painter);
        if (sinks) painter.Pop();
    }

    protected override void DrawOver(Painter painter) => badge.Draw(painter, size.x);
}
