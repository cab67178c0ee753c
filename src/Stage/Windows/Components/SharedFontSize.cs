namespace Stage.Windows.Components;

/// <summary>Texts that are shown side by side in the same font size: the smallest that any of them needs.</summary>
public sealed class SharedFontSize
{
    private readonly List<TextComponent> texts = [];

    /// <summary>Puts the first texts of all parts into one group, the second texts into another one, and so on.</summary>
    internal static void Join(IEnumerable<WindowObject> parts)
    {
        var groups = new List<SharedFontSize>();
        foreach (var part in parts) Join(part, groups);
    }

    /// <param name="groups">The groups of the parts joined so far.</param>
    public static void Join(WindowObject part, List<SharedFontSize> groups)
    {
        var texts = part.FindAllInChildren<TextComponent>().Where(text => text is { bestFit: true, sharedFontSize: null }).ToArray();
        while (groups.Count < texts.Length) groups.Add(new());
        for (var i = 0; i < texts.Length; i++) texts[i].sharedFontSize = groups[i];
    }

    internal void Add(TextComponent text) => texts.Add(text);

    internal void Remove(TextComponent text) => texts.Remove(text);

    public float FindSize()
        => texts.Where(text => text.isActiveInTree && text.text.Length > 0).Select(text => text.ownSize).DefaultIfEmpty(float.PositiveInfinity).Min();

    /// <summary>Call this when a text has changed, because that can change the font size of the whole group.</summary>
    internal void Change()
    {
        foreach (var text in texts) text.Forget();
    }
}
