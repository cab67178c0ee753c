using VL2.ServerApi;

namespace VL2.Content;

/// <summary>Finds errors for which a server can refuse something without a word to the player.</summary>
public static class RefusalCheck
{
    /// <param name="texts">The keys of all texts.</param>
    public static IEnumerable<string> Run(IEnumerable<string> texts)
        => from key in Enum.GetNames<ErrorKey>()
           where !texts.Contains($"Errors|{key}") && !texts.Contains($"{key}|Text")
           select $"content/texts: no text for \"Errors|{key}\", by which servers refuse something";
}
