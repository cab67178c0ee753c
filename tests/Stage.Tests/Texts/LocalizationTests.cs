/*
 * Loads small language files from a temporary folder and checks lookup, conditional words, error
 * reports and the refresh of visible texts. The constructor writes the files and loads them before
 * each test, and Dispose deletes the folder. Localization is static, so its language, its errors
 * and isMissing are shared state that the tests change as they go.
 */
using KX.Content;
using Stage.Texts;
using Stage.Windows;
using Stage.Windows.Components;

namespace Stage.Tests.Texts;

public sealed class LocalizationTests : IDisposable
{
    private readonly string folder = Directory.CreateTempSubdirectory("texts").FullName;

    public LocalizationTests()
    {
        // The comment and the comma after the last entry are deliberate: the loader has to accept
        // both.
        File.WriteAllText(Path.Combine(folder, "en.json"), """
            {
              // shown in the shop
              "Shop|Price": "Costs {0} coins",
              "Shop|Buy": "Buy",
              "Shop|Way": "{?Market:Buy it at the market, {0}|Find it}{?Quests: or do quests}.",
            }
            """);
        // Differs from English on purpose: "Buy" has a gap that no argument fills, "Rent" has no
        // English text, and "Way" is empty.
        File.WriteAllText(Path.Combine(folder, "ru.json"), """
            { "Shop|Price": "Стоит {0} монет", "Shop|Buy": "Купить {1}", "Shop|Rent": "Снять", "Shop|Way": "" }
            """);
        // Isn't JSON, so it must lead to an error and not appear among the languages.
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

    [Theory]
    [InlineData("", "Buy it at the market, Ann or do quests.")]
    [InlineData("Quests", "Buy it at the market, Ann.")]
    [InlineData("Market", "Find it or do quests.")]
    public void WordsAboutMissingThingsAreReplacedOrLeftOut(string missing, string shown)
    {
        // The method group serves as the test for a missing thing. The empty string equals neither
        // "Market" nor "Quests", so nothing is missing then. Without "Market", the words after the
        // bar are shown; "Quests" has no such words, so its part disappears.
        Localization.isMissing = missing.Equals;
        Assert.Equal(shown, Localization.Get("Shop|Way", "Ann"));
        Localization.isMissing = null;
        Assert.Equal("Buy it at the market, Ann or do quests.", Localization.Get("Shop|Way", "Ann"));
    }

    [Fact]
    public void MissingTextIsShownAsKeyAndReportedOnce()
    {
        Assert.Equal("«Shop|Sell»", Localization.Get("Shop|Sell"));
        Assert.Equal("«Shop|Sell»", Localization.Get("Shop|Sell"));
        Localization.SetLanguage("ru");
        // One argument can't fill {1}, so the text is shown unformatted and an error is added.
        Assert.Equal("Купить {1}", Localization.Get("Shop|Buy", 5));
        // Exactly four errors in this order: the two from loading come first, then those found by
        // Get. The second request for "Sell" adds none.
        Assert.Collection(Localization.Errors,
            error => Assert.Contains("xx.json", error),
            error => Assert.Contains("en.json: no text for \"Shop|Rent\"", error),
            error => Assert.Contains("en.json: no text for \"Shop|Sell\"", error),
            error => Assert.Contains("ru.json: \"Shop|Buy\"", error));
    }

    /// <summary>The gaps of a text can also be filled with other texts, and a number inside a text can count up.</summary>
    [Fact]
    public void VisibleTextsFollowTheLanguage()
    {
        var (text, number, variants, list) = (new TextComponent(), new TextComponent(), new VariantsComponent(), new DropDownComponent());
        foreach (var part in new WindowObject[] { text, number, variants, list }) WindowSystem.root.Add(part);
        // The cast marks the argument as a key, so that it is translated too, and again after a
        // change of language.
        text.SetText("Shop|Price", (LocalizationKey)"Shop|Buy");
        number.SetValue(7, "Shop|Price");
        // Items are given as a function, so that they can be created again in the new language.
        // Finished strings would stay English.
        variants.SetItems(() => ["", Localization.Get("Shop|Price", 8)]);
        variants.SetWithoutNotify(1);
        list.SetItems(() => ["", Localization.Get("Shop|Price", 9)], value: 1);
        Assert.Equal("Costs Buy coins", text.text);
        Localization.SetLanguage("ru");
        Assert.Equal(["Стоит Купить {1} монет", "Стоит 7 монет", "Стоит 8 монет", "Стоит 9 монет"],
            [text.text, number.text, variants.text.text, list.label.text]);
        // The root is static and would otherwise keep these parts after the test.
        foreach (var part in new WindowObject[] { text, number, variants, list }) part.DestroyNow();
    }
}
