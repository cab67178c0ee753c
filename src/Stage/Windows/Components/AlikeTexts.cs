namespace Stage.Windows.Components;

/// <summary>Texts that are seen side by side: all are written as small as the one that needs it most.</summary>
public sealed class AlikeTexts
{
    private readonly List<TextComponent> texts = [];

    internal void Add(TextComponent text) => texts.Add(text);

    public float FindSize() => texts.Where(text => text.isActiveInTree && text.text.Length > 0).Select(text => text.ownSize).DefaultIfEmpty(float.PositiveInfinity).Min();

    /// <summary>One of them has changed, and with it perhaps all.</summary>
    internal void Change()
    {
        foreach (var text in texts) text.Forget();
    }
}
