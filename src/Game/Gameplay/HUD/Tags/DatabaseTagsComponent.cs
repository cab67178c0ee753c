using KX;
using Stage.Drawing;
using Stage.Scene;
using Stage.Windows;

namespace VL2.Gameplay.HUD.Tags;

/// <summary>Shows all marked values of an object below each other, beside what they are about. Players never see it.</summary>
public sealed class DatabaseTagsComponent(object source) : Node
{
    private static readonly TextStyle style = new(13, TextWeight.Bold);

    private TextBlock? block;
    private string written = "";

    /// <summary>Whether developers want to see them, everywhere.</summary>
    public static bool areShown { get; set; }

    protected override void Update(float elapsed)
    {
        base.Update(elapsed);
        if (areShown && Utilities.Set(ref written, string.Join('\n', TagDataReflection.Describe(source)))) block = Fonts.Layout(written, style);
    }

    protected override void Draw(Painter painter)
    {
        if (!areShown || block == null) return;
        painter.Fill(new(-4, -4, block.size.x + 8, block.size.y + 8), Theme.shade, 6);
        painter.Draw(block, Vector2.zero, Theme.chalk);
    }
}
