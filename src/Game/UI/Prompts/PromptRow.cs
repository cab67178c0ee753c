using KX;
using Stage.Drawing;

namespace VL2.UI.Prompts;

/// <summary>The layout of several prompts side by side.</summary>
/// <param name="height">The height of the button pictures.</param>
internal readonly record struct PromptRow(float height, float gap)
{
    public float Measure(IReadOnlyList<ButtonPrompt> prompts)
    {
        var width = gap * MathF.Max(0, prompts.Count - 1);
        for (var i = 0; i < prompts.Count; i++) width += prompts[i].Measure(height);
        return width;
    }

    /// <param name="left">The centre of the row's left edge.</param>
    public void Draw(Painter painter, IReadOnlyList<ButtonPrompt> prompts, Vector2 left)
    {
        for (var i = 0; i < prompts.Count; i++)
        {
            prompts[i].Draw(painter, left, height);
            left.x += prompts[i].Measure(height) + gap;
        }
    }
}
