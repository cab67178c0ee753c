using KX.Content;
using Stage.Texts;
using Stage.Windows.Components;
using VL2.Content;

namespace Content.Tests;

public class LanguageChangeCheckTests
{
    /// <summary>The first three samples would keep their old text when the player changes the language.</summary>
    [Fact]
    public void TextsThatWouldStayInTheOldLanguageAreFound()
        => Assert.Equal([nameof(Samples.OfName), nameof(Samples.OfMethod), nameof(Samples.OfSeveral)],
            LanguageChangeCheck.Find(typeof(LanguageChangeCheckTests).Assembly).Select(error => error.Split(' ')[0].Split('.')[^1]));

    /// <summary>Different ways to set a text. These methods are never called.</summary>
    private static class Samples
    {
        public static void OfName(TextComponent text) => text.SetText("Match|Next", Localization.Get("Map|All"));

        public static void OfMethod(ButtonComponent button) => button.SetValue(Describe(2));

        public static void OfSeveral(TextComponent text, string[] keys)
            => text.SetValue(string.Join(", ", keys.Select(key => Localization.Get(key))));

        public static void ThatFollows(TextComponent text)
        {
            text.SetText("Match|Next", (LocalizationKey)"Map|All");
            text.SetText(() => Describe(2));
        }

        private static string Describe(int count) => Localization.Get("Map|Players", count);
    }
}
