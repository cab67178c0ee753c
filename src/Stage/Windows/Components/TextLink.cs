using Stage.Sounds;

namespace Stage.Windows.Components;

/// <summary>Words within a text that lead somewhere when they are pressed or chosen.</summary>
public sealed class TextLink(string target, int start, int length) : WindowComponent
{
    public string target { get; } = target;

    /// <summary>The place of its words in the text.</summary>
    public (int start, int length) words { get; } = (start, length);

    public bool isPointedAt { get; private set; }

    /// <summary>In the frame around a battle, and in flying words, it is only text.</summary>
    public bool isActive => window is { letsPointerThrough: false };

    public override bool takesPointer => isActive;
    public override bool isSelectable => isActive;
    public override string description => $"link to {target}";

    public override bool OnPointerDown(PointerEvent press) => press.button == 0;

    public override bool OnPointerClicked(PointerEvent click) => OnSubmit();

    public override void OnPointerEntered(PointerEvent move) => isPointedAt = true;

    public override void OnPointerLeft(PointerEvent move) => isPointedAt = false;

    public override bool OnSubmit()
    {
        Sound.Play(Theme.pressSound);
        WindowInput.FollowLink(target);
        return true;
    }
}
