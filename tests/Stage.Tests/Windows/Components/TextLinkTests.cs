/*
 * Checks links inside texts: how they are displayed, how they are reached by mouse, keys and
 * gamepad, and how they work in the explanations that Tips opens. Most tests call Show, which
 * opens a window with the text Words and collects the addresses of pressed links in followed.
 * After that, they send input through the driver and let it settle, because links can be clicked
 * only where the layout has put them.
 */
using Stage.Input;
using Stage.Testing;
using Stage.Windows;
using Stage.Windows.Components;
using Stage.Windows.Layout;
using Stage.Windows.Modules;

namespace Stage.Tests.Windows.Components;

public class TextLinkTests
{
    private const string Words = "Beware of [old towers](library://12)! Or of [cows](library://7).";

    private readonly Driver driver = new();
    private readonly List<string> followed = [];

    private sealed class LinkTextWindow : LayoutWindow
    {
        public readonly TextComponent text = new();

        protected override void BuildLayout(UiBuilder ui)
        {
            // The narrow width makes the text wrap, so that the two links are on different lines
            // and Up can move between them.
            ui.Root(ui.Panel(text.Width(150)));
            ui.Module(new BackgroundCloseable());
        }
    }

    /// <summary>Two buttons that show explanations.</summary>
    private sealed class ExplanationButtons : LayoutWindow
    {
        protected override void BuildLayout(UiBuilder ui)
        {
            var (above, below) = (ui.Button("above"), ui.Button("below"));
            // Both explanations have the same two links, so the tests can tell the buttons apart
            // only by where the selection goes afterwards.
            foreach (var button in new[] { above, below })
                button.SetCallback(() => Tips.Explain(button, "[Old towers](library://12)\n[Cows](library://7)"));
            ui.Page("", above, below.Margin((0, 300, 0, 0)));
        }
    }

    private TextComponent Show(bool isFrame)
    {
        WindowInput.LinkPressed += followed.Add;
        // The callback sets the property before the window's text is used. With isFrame, the
        // window lets the pointer through, and its links should not react.
        var text = WindowSystem.Show<LinkTextWindow>(linkTextWindow => linkTextWindow.letsPointerThrough = isFrame)!.text;
        text.SetValue(Words);
        driver.Settle();
        return text;
    }

    [Fact]
    public void LinksInTextWorkByMouseAndGamepad()
    {
        var text = Show(isFrame: false);
        // The space inside the link has become a non-breaking one, which keeps the link on a
        // single line.
        Assert.Equal("Beware of old\u00a0towers! Or of cows.", text.text);
        var links = text.FindAllInChildren<TextLink>().ToArray();
        Assert.True(links[1].placeOnStage.y > links[0].placeOnStage.y); // each in its own line
        text.SetValue(Words);
        Assert.Equal(links, text.FindAllInChildren<TextLink>()); // setting the same text in each frame doesn't interrupt a press
        driver.Click(links[1]);
        driver.ClickAt(text.placeOnStage.position + KX.Vector2.one * 4); // beside the links
        driver.PressPad(PadButton.Up); // selects what was pressed last
        driver.PressPad(PadButton.Up);
        driver.PressPad(PadButton.South);
        // The mouse gave the first address and the gamepad the second. The click beside the links
        // has added nothing.
        Assert.Equal(["library://7", "library://12"], followed);
    }

    [Fact]
    public void StripsLinksShowsLinksAsPlainText()
    {
        var text = new TextComponent { stripsLinks = true };
        text.SetValue(Words);
        // Without links there is nothing to keep together, so the space stays an ordinary one.
        Assert.Equal("Beware of old towers! Or of cows.", text.text);
        Assert.Empty(text.FindAllInChildren<TextLink>());
    }

    /// <summary>With less height, the first line would be lower than the parts beside it.</summary>
    [Fact]
    public void LinksStayOnTextLinesAtEveryWidth()
    {
        var text = new TextComponent();
        text.SetValue(Words);
        var link = text.FindAllInChildren<TextLink>().First();
        for (var width = 120; width < 300; width++)
        {
            // The text is arranged at exactly the height it has measured for this width, as a
            // layout would do.
            text.Arrange(new(0, 0, width, text.Measure(new(width, 500)).y));
            // The link's distance from the top, counted in its own heights, must be a whole
            // number: 0 on the first line, 1 on the second. Rounding to one decimal forgives small
            // errors, but not a link between two lines.
            var lines = MathF.Round(link.position.y / link.size.y, 1);
            Assert.Equal((width, MathF.Round(lines)), (width, lines));
        }
    }

    [Fact]
    public void LinkInExplanationIsFollowedAndClosesIt()
    {
        var text = Show(isFrame: false);
        Tips.Explain(text, "Ask the [miller](library://3)");
        driver.Settle();
        // The explanation is a window of its own and the last one opened, so its only link is the
        // miller's and not one from the text below.
        driver.Click(WindowSystem.Windows.Last().FindAllInChildren<TextLink>().Single());
        driver.Settle();
        Assert.Equal(["library://3"], followed);
        // The explanation is gone, and the window with the text is left.
        Assert.Single(WindowSystem.Windows);
    }

    /// <summary>Without a mouse, players get from a button to the links in its explanation, and then on from there.</summary>
    [Theory]
    [InlineData("Enter Enter", "link to library://12")]
    [InlineData("Enter Enter Down", "link to library://7")]
    [InlineData("Enter Down Down", "link to library://7")]
    [InlineData("Enter Down Down Down", "button \"below\"")]
    [InlineData("Enter Enter Escape", "button \"above\"")]
    [InlineData("Enter Right", "button \"above\"")]
    [InlineData("Down Enter Enter Up", "button \"below\"")]
    public void KeysReachLinksOfExplanation(string keys, string end)
    {
        WindowSystem.Show<ExplanationButtons>();
        // Selects the button "above", from which the keys of each case start.
        driver.Key(Key.Tab);
        foreach (var key in keys.Split(' '))
        {
            driver.Key(Enum.Parse<Key>(key));
            // An explanation opened by one key needs its layout before the next key can move to
            // its links.
            driver.Settle();
        }
        Assert.Equal(end, WindowInput.Selected?.description);
        WindowInput.LinkPressed += followed.Add;
        driver.Key(Key.Enter);
        // "link to " has 8 characters, and the address follows them. If the selection ends on a
        // button, Enter follows no link. Since the event is subscribed to after the other keys,
        // just this last press counts.
        Assert.Equal(end.StartsWith("link") ? [end[8..]] : [], followed);
    }

    /// <summary>An unnecessary press shows the same explanation as before, and not a second one on top of it.</summary>
    [Fact]
    public void RepeatedExplanationReplacesPreviousOne()
    {
        var text = Show(isFrame: false);
        foreach (var words in new[] { "Ask the miller", "Ask the miller", "He is asleep" })
        {
            Tips.Explain(text, words);
            // Runs without settling, and the children of the root are counted, so an old
            // explanation that was still there would be noticed.
            driver.Run();
            Assert.Equal(1, WindowSystem.root.Children.Count(window => window is TipWindow));
        }
        Assert.Contains("He is asleep", driver.Dump());
        Assert.DoesNotContain("Ask the miller", driver.Dump());
    }

    [Fact]
    public void TheBackKeyLeavesTheExplanationFirstAndThenTheWindow()
    {
        Tips.Explain(Show(isFrame: false), "Ask the miller");
        driver.Settle();
        // The first press must close just the explanation, although the window below can be closed
        // by the same button.
        driver.PressPad(PadButton.East);
        driver.Settle();
        Assert.IsType<LinkTextWindow>(Assert.Single(WindowSystem.Windows));
        driver.PressPad(PadButton.East);
        driver.Settle();
        Assert.Empty(WindowSystem.Windows);
    }

    [Fact]
    public void LinksAreInactiveInWindowThatLetsPointerThrough()
    {
        var link = Show(isFrame: true).FindAllInChildren<TextLink>().First();
        // Clicks right on the link, so that the empty list is due to the window and not to a
        // missed target.
        driver.ClickAt(link.placeOnStage.center);
        Assert.Empty(followed);
    }
}
