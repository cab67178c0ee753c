using Stage.Drawing;
using Stage.Sounds;
using Stage.Windows;
using Stage.Windows.Components;
using Stage.Windows.Layout;

namespace VL2.UI.Components;

/// <summary>A small button with a cross, for example to remove a guest. Keys and gamepads can't select it.</summary>
public sealed class RemoveButtonComponent : ImageComponent
{
    private const float Side = 26, Line = 3, Sign = 12;

    public RemoveButtonComponent()
    {
        this.Size(Side, Side);
        Add(new ImageComponent { picture = "icon/close" }.Size(Sign, Sign).Align(Align.Center, Align.Center));
    }

    public Action? onPress { get; set; }

    public override string description => "button \"close\"";

    public override bool takesPointer => true;

    public override bool OnPointerDown(PointerEvent press) => true;

    public override bool OnPointerClicked(PointerEvent click)
    {
        Sound.Play(Theme.backSound);
        onPress?.Invoke();
        return true;
    }

    protected override void Draw(Painter painter)
    {
        painter.Fill(new(0, 0, Side, Side), Theme.outline, Side / 2);
        painter.Fill(new(Line, Line, Side - 2 * Line, Side - 2 * Line), Theme.parchment, Side / 2 - Line);
    }
}
