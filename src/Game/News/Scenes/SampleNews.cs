using KX.Content.Data;
using KX.Engine;
using Stage.Scene;
using Stage.Texts;
using VL2.ServerApi;

namespace VL2.News.Scenes;

/// <summary>Simulates the game's news and one item by a server's operators, for as long as this node exists.</summary>
internal sealed class SampleNews : Node
{
    public SampleNews()
        => NewsManager.instance.news = [.. Directory.GetFiles(ContentFolder.Of("news"), "*.json").Order(StringComparer.Ordinal).Select(Read),
            Invent()];

    protected override void OnDestroyed() => NewsManager.instance.Destroy();

    private static NewsResponseItemTO Read(string file, int number)
    {
        var notice = DataFile.Parse(File.ReadAllBytes(file), file);
        var words = notice[Localization.language]!;
        return new()
        {
            createTs = 1_780_000_000_000 + number, imagePath = notice["picture"]!.text, header = words["title"]!.text,
            customAction = notice["place"]?.text,
            text = string.Join("\n\n", words["text"]!.items.Select(paragraph => paragraph.text)),
        };
    }

    /// <summary>A news item that exists only in one language.</summary>
    private static NewsResponseItemTO Invent() => new()
    {
        createTs = 1_780_000_500_000, isCommunity = true, imagePath = "icon/cup", header = "The last cup of the year",
        text = "We meet at eight. Whoever wins chooses the soup.", showMoreLink = "https://play.example.org/cup", isEvent = true, eventSecs = 7200,
    };
}
