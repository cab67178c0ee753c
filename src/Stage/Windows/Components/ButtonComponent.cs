using KX;
using KX.Content;
using Stage.Drawing;
using Stage.Scene;
using Stage.Sounds;
using Stage.Windows.Layout;
using Stage.Windows.Surfaces;

namespace Stage.Windows.Components;

/// <summary>A button. It moves when pressed, bounces back and plays a sound.</summary>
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

    /// <summary>The button's label. It has its own class, so that a window's <c>Get&lt;TextComponent&gt;</c> prefers texts outside buttons.</summary>
    private sealed class LabelComponent : TextComponent
    {
        private bool hasText;

        public override string? description => null;

        public int maxLabelLines
        {
            get;
            set
            {
                field = value;
                OnTextChanged();
            }
        } = 2;

        /// <summary>
        /// Keeps a single word in one line, so that it shrinks instead of being broken. Shows or hides the label only when its text appears or
        /// disappears, so that a change of language doesn't reveal a label that was hidden on purpose.
        /// </summary>
        protected override void OnTextChanged()
        {
            maxLines = text.Contains(' ') ? maxLabelLines : 1;
            if (Utilities.Set(ref hasText, text.Length > 0)) active = hasText;
        }
    }

    private sealed class IconComponent : ImageComponent
    {
        public override string? description => null;
    }

    public TextComponent label { get; }

    /// <summary>The most lines for a label of several words.</summary>
    public int maxLabelLines { set => ((LabelComponent)label).maxLabelLines = value; }

    public ImageComponent icon { get; }

    public SoundId sound { get; set; } = Theme.pressSound;

    public ButtonKind kind
    {
        get;
        set
        {
            if (field == value) return;
            field = value;
            InvalidateLayout(); // it may have become the main action, which must stay visible
        }
    }

    /// <summary>Whether the button must be visible without scrolling, for example because it closes the window.</summary>
    public bool isEssential
    {
        get => field || kind == ButtonKind.Next;
        set;
    }

    public override bool staysInView => isEssential;

    /// <summary>Whether a press only collects a reward or something free, so that an accidental press does no harm.</summary>
    public bool isGift { get; set; }

    /// <summary>
    /// Whether a press only opens or continues something: it costs nothing, decides nothing and affects no other player. If this is the main button,
    /// Enter presses it even if nothing is selected.
    /// </summary>
    public bool isHarmless { get; set; }

    /// <summary>
    /// Whether a press spends something. If possible, another part of the window is selected first, so that an accidental press costs nothing.
    /// </summary>
    public virtual bool isPaid => false;

    /// <summary>The name by which tutorials find the button.</summary>
    public string? tutorialTag { get; set; }

    public bool interactable { get; private set; } = true;

    /// <summary>Explains why the button is disabled. Called when the player presses the disabled button.</summary>
    public Action? explainDisabled { get; set; }

    /// <summary>Whether a press only shows why the button is disabled.</summary>
    internal bool explainsDisabled => !interactable && explainDisabled != null;

    public ButtonState state => !interactable ? ButtonState.Disabled
        : isDown ? ButtonState.Pressed
        : isPointedAt ? ButtonState.Highlighted
        : ButtonState.Normal;

    public Color ink => kind switch
    {
        ButtonKind.Card => Theme.ink,
        ButtonKind.Bare => parent?.FindInParents<ISurface>()?.ink ?? Theme.chalk,
        _ => Theme.chalk,
    };

    public Color paleInk => ink;

    public bool isPainted => kind != ButtonKind.Bare;

    public override bool takesPointer => true;

    /// <summary>Disabled buttons that can explain themselves can also be selected with keys or a gamepad.</summary>
    public override bool isSelectable => interactable || explainDisabled != null;

    public override string? description
        => $"button \"{(label.active ? label.text : icon.picture)}\"{badge.description}{(interactable ? "" : " disabled")}";

    public void SetText(LocalizationKey key, params object?[] parameters) => label.SetText(key, parameters);

    /// <inheritdoc cref="TextComponent.SetText(Func{string})"/>
    public void SetText(Func<string> compose) => label.SetText(compose);

    public void SetValue(string? value) => label.SetValue(value);

    public void SetIcon(PictureId picture)
    {
        icon.picture = picture;
        icon.active = !picture.isEmpty;
    }

    /// <summary>Whether the button shows rewards to take.</summary>
    public bool hasRewards => badge is { kind: BadgeKind.Reward, count: > 0 };

    /// <summary>Whether a dot replaces the number of rewards, because other rewards matter more.</summary>
    public bool hidesCount { set => badge.isQuiet = value; }

    /// <summary>Shows a badge on the button. With a count below 1 the badge is hidden.</summary>
    public void SetCount(int count, BadgeKind kind = BadgeKind.Reward) => (badge.count, badge.kind) = (count, kind);

    /// <summary>Shows the number of rewards, or a dot if there are only news.</summary>
    public void SetCount(int rewards, bool hasNews)
    {
        if (rewards > 0 || !hasNews) SetCount(rewards);
        else SetCount(1, BadgeKind.News);
    }

    public void SetEnabled() => SetEnabledState(true);
    public void SetDisabled() => SetEnabledState(false);

    public virtual void SetEnabledState(bool state)
    {
        interactable = state;
        icon.colorMode = state ? ColorMode.Normal : ColorMode.Grey;
    }

    /// <summary>Sets the normal background colour; null for the theme's.</summary>
    public void SetColor(Color? color) => SetColor(ButtonState.Normal, color);
    public void SetColor(ButtonState state, Color? color) => colors.SetBackground(state, color);

    /// <summary>Replaces all callbacks for a press.</summary>
    public void SetCallback(Action? callback) => pressed = callback;
    public void AddCallback(Action callback) => pressed += callback;
    public void RemoveCallback(Action callback) => pressed -= callback;

    public override bool OnSubmit() => isVisible && OnClick();

    /// <summary>Handles a press by pointer, key or gamepad. Returns whether it was accepted.</summary>
    public virtual bool OnClick()
    {
        if (!interactable)
        {
            Sound.Play(Theme.deniedSound);
            explainDisabled?.Invoke();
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
        var color = colors.GetBackground(state, kind);
        if (surface == null || surface.color != color || surface.isDown != isDown)
            surface = new(color, Theme.buttonRadius, isDown);
        painter.Draw(surface, rect, Color.white);
    }

    /// <summary>The content moves down with the button's face.</summary>
    protected override void DrawChildren(Painter painter)
    {
        var sinks = isDown && kind != ButtonKind.Bare;
        if (sinks) painter.Push(Transform2D.identity with { ty = ButtonSurface.Travel });
        base.DrawChildren(painter);
        if (sinks) painter.Pop();
    }

    protected override void DrawOver(Painter painter) => badge.Draw(painter, size.x);
}
