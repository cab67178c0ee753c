namespace Stage.Windows.Components;

/// <summary>Texts that are seen side by side: all are written as small as the one that needs it most.</summary>
public sealed class AlikeTexts
{
    private readonly List<TextComponent> texts = [];

    /// <summary>The first texts of all parts are alike, the second ones, and so on.</summary>
    internal static void Join(IEnumerable<WindowObject> parts)
    {
        var groups = new List<AlikeTexts>();
        foreach (var part in parts) Join(part, groups);
    }

    /// <param name="groups">Those of the parts that have come before.</param>
    public static void Join(WindowObject part, List<AlikeTexts> groups)
    {
        var texts = part.FindAllDown<TextComponent>().Where(text => text is { bestFit: true, alike: null }).ToArray();
        while (groups.Count < texts.Length) groups.Add(new());
        for (var i = 0; i < texts.Length; i++) texts[i].alike = groups[i];
    }

    internal void Add(TextComponent text) => texts.Add(text);

    internal void Remove(TextComponent text) => texts.Remove(text);

    public float FindSize()
        => texts.Where(text => text.isActiveInTree && text.text.Length > 0).Select(text => text.ownSize).DefaultIfEmpty(float.PositiveInfinity).Min();

    /// <summary>A text has changed, and with it perhaps the size of all.</summary>
    internal void Change()
    {
        foreach (var text in texts) text.Forget();
    }
}
