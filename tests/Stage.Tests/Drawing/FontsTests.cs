using KX;
using Stage.Drawing;

namespace Stage.Tests.Drawing;

public class FontsTests
{
    private static readonly TextStyle Style = new(20);
    private static readonly float LineHeight = Fonts.Layout("A", Style).size.y;

    [Theory]
    [InlineData("", 100, 9, 1, false)]
    [InlineData("one two three four", 1000, 9, 1, false)]
    [InlineData("one two three four", 90, 9, 2, false)]
    [InlineData("one two three four", 90, 1, 1, true)]
    [InlineData("one\ntwo\n\nfour", 1000, 9, 4, false)]
    [InlineData("one\ntwo", 1000, 1, 1, true)]
    [InlineData("Donaudampfschifffahrtsgesellschaft", 100, 9, 4, false)]
    [InlineData("Donaudampfschifffahrtsgesellschaft", 100, 2, 2, true)]
    [InlineData("one two", 1, 9, 6, false)]
    [InlineData("one two — six", 70, 9, 3, false)] // a line never begins with a dash
    public void LayoutBreaksTextIntoLinesAndTruncatesRest(string text, float width, int maxLines, int lines, bool isCut)
    {
        var block = Fonts.Layout(text, Style, width, maxLines);
        Assert.Equal((lines, isCut), ((int)MathF.Round(block.size.y / LineHeight), block.isTruncated));
        if (width > 20) Assert.InRange(block.size.x, 0, width);
        Assert.Same(block, Fonts.Layout(text, Style, width, maxLines));
    }

    [Fact]
    public void FitChoosesLargestSizeForRoom()
    {
        var room = new Vector2(100, 30);
        Assert.Equal(20, Fonts.Fit("short", Style, room, 8).style.size);
        var fitted = Fonts.Fit("not so short any more", Style, room, 8);
        Assert.InRange(fitted.style.size, 8.01f, 19);
        Assert.True(fitted.size.x <= room.x && fitted.size.y <= room.y && !fitted.isTruncated);
        Assert.False(Fonts.Fit("one unbreakable word", Style, new(100, 200), 8).breaksWord);
        Assert.Equal(20, Fonts.Fit("Wilhelmina-Charlotte", Style, new(110, 60), 8, maxLines: 2).style.size);
        Assert.Equal(8, Fonts.Fit(new string('m', 200), Style, room, 8, maxLines: 1).style.size);
    }
}
