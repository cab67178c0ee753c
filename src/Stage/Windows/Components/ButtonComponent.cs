using KX.Content;
using Stage.Sounds;
using Stage.Windows.Layout;
using Stage.Windows.Surfaces;

namespace Stage.Windows.Components;

/// <summary>Something to press: it gives way under the finger, springs back and is heard.</summary>
public partial class ButtonComponent : WindowComponent, ISurface
{
    private Action? pressed;

    public ButtonComponent()
    {
        layout = new LineLayout(false, 4, Windows.Align.Center);
        padding = new(12, 6, 12, 6 + ButtonSurface.Lip);
        icon = Add(new IconComponent { active = false }.Align(Align.Center));
        label = Add(new LabelComponent { role = TextRole.Button, textAlign = Drawing.TextAlign.Center, bestFit = true, active = false }.Margin((6, 0)));
        box.minimum = new(Theme.buttonHeight, Theme.buttonHeight);
    }

    /// <summary>Its own label and icon, which a search for a text or an image must not take for the window's.</summary>
    private sealed class LabelComponent : TextComponent
    {
        public override string? description => null;

        /// <summary>One word stays in one line, in smaller letters if need be.</summary>
        protected override void OnTextChanged() => (active, maxLines) = (text.Length > 0, text.Contains(' ') ? 2 : 1);
    }

    private sealed class IconComponent : ImageComponent
    {
        public override string? description => null;
    }

    public TextComponent label { get; }
    public ImageComponent icon { get; }

    public SoundId sound { get; set; } = Theme.pressSound;

    public override bool takesPointer => true;
    public override bool isSelectable => interactable;
    public override string? description => $"button \"{(label.active ? label.text : icon.picture)}\"{(count > 0 ? $" ({count})" : "")}{(interactable ? "" : " disabled")}";

    public void SetText(LocalizationKey key, params object?[] parameters) => label.SetText(key, parameters);

    public void SetValue(string? value) => label.SetValue(value);

    public void SetIcon(PictureId picture)
    {
        icon.picture = picture;
        icon.active = !picture.isEmpty;
    }

    /// <summary>What a press does, in place of all that was said before.</summary>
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
            return false;
        }
        Sound.Play(sound);
        motion.Release();
        pressed?.Invoke();
        return true;
    }
}
