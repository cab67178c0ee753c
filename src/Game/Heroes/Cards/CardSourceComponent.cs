using Stage.Windows;
using Stage.Windows.Components;
using Stage.Windows.Layout;

namespace VL2.Heroes;

/// <summary>Tells how the player comes to a card.</summary>
internal sealed class CardSourceComponent : WindowComponent
{
    private const float PictureSize = 60;

    private readonly ImageComponent picture = new();
    private readonly TextComponent text = new() { role = TextRole.Strong, maxLines = 3, bestFit = true };

    public CardSourceComponent()
    {
        layout = new LineLayout(false, Theme.gap);
        Add(picture.Size(PictureSize, PictureSize).Align(Align.Center));
        Add(text.Grow().Align(Align.Center));
    }

    /// <param name="source">Null if there is nothing to tell.</param>
    public void SetInfo(CardSource? source)
    {
        active = source != null;
        if (source == null) return;
        picture.picture = source.icon;
        text.SetText(source.text, source.parameters);
    }
}
