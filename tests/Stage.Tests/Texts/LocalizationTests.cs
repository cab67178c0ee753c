using Stage.Texts;
using Stage.Windows.Components;

namespace Stage.Tests.Texts;

public sealed class LocalizationTests : IDisposable
{
    private readonly string folder = Directory.CreateTempSubdirectory("texts").FullName;

    public LocalizationTests()
    {
        File.WriteAllText(Path.Combine(folder, "en.json"), """
            {
              // shown in the shop
              "Shop|Price": "Costs {0} coins",
              "Shop|Buy": "Buy",
            }
            """);
        File.WriteAllText(Path.Combine(folder, "ru.json"), """{ "Shop|Price": "Стоит {0} монет", "Shop|Buy": "Купить {1}", "Shop|Rent": "Снять" }""");
        File.WriteAllText(Path.Combine(folder, "xx.json"), "no texts");
        Localization.Load(folder);
    }

    public void Dispose() => Directory.Delete(folder, true);

    [Fact]
    public void SpeaksTheChosenLanguage()
    {
        Assert.Equal(["en", "ru"], Localization.languages);
        Assert.Equal("Costs 5 coins", Localization.Get("Shop|Price", 5));
        Localization.SetLanguage("ru");
        Assert.Equal("Стоит 5 монет", Localization.Get("Shop|Price", 5));
    }

    [Fact]
    public void ShowsWhatIsMissingAndReportsItOnceWithItsFile()
    {
        Assert.Equal("«Shop|Sell»", Localization.Get("Shop|Sell"));
        Assert.Equal("«Shop|Sell»", Localization.Get("Shop|Sell"));
        Localization.SetLanguage("ru");
        Assert.Equal("Купить {1}", Localization.Get("Shop|Buy", 5));
        Assert.Collection(Localization.Faults,
            fault => Assert.Contains("xx.json", fault),
            fault => Assert.Contains("en.json: no text for \"Shop|Rent\"", fault),
            fault => Assert.Contains("en.json: no text for \"Shop|Sell\"", fault),
            fault => Assert.Contains("ru.json: \"Shop|Buy\"", fault));
    }

    [Fact]
    public void ATextThatIsShownFollowsTheLanguage()
    {
        var text = Stage.Windows.WindowSystem.root.Add(new TextComponent());
        text.SetText("Shop|Price", 7);
        Localization.SetLanguage("ru");
        Assert.Equal("Стоит 7 монет", text.text);
        text.DestroyNow();
    }
}
