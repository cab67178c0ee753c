using KX;
using Stage.Scene;
using Stage.Windows;
using Stage.Windows.Layout;

namespace Stage.Tests.Windows;

public class LayoutTests
{
    /// <summary>A block that prefers a certain width. With less, it wraps and gets higher, like a text.</summary>
    private sealed class Block(float width, float height) : WindowObject
    {
        public override Vector2 Measure(Vector2 available)
            => width <= available.x ? new(width, height) : new(available.x, height * MathF.Ceiling(width / MathF.Max(1, available.x)));
    }

    private sealed class PartHolder : WindowObject;

    private static Block Part(float width, float height) => new(width, height);

    private static string Places(ILayout layout, Vector2 size, params WindowObject[] parts)
    {
        var holder = new PartHolder { layout = layout, size = size };
        foreach (var part in parts) holder.Add(part);
        holder.UpdateLayout();
        return string.Join(" ", parts.Select(part => $"{part.position.x},{part.position.y},{part.size.x},{part.size.y}"));
    }

    public static TheoryData<string, WindowObject[], string> Rows => new()
    {
        { "one after the other", [Part(50, 20), Part(30, 10)], "0,0,50,100 60,0,30,100" },
        { "the rest goes to what grows", [Part(50, 20), Part(1, 10).Grow(), Part(1, 10).Grow(2)], "0,0,50,100 60,0,110,100 180,0,220,100" },
        { "not beyond its maximum", [Part(50, 20).Grow().MaxWidth(80), Part(30, 20)], "0,0,80,100 90,0,30,100" },
        { "not below its minimum", [Part(1, 1).Grow().MinWidth(300), Part(1, 1).Grow()], "0,0,300,100 310,0,90,100" },
        { "all give way when room lacks", [Part(390, 20), Part(390, 20)], "0,0,195,100 205,0,195,100" },
        { "what grows gives way first", [Part(300, 20), Part(300, 20).Grow()], "0,0,300,100 310,0,90,100" },
        { "margins and alignment", [Part(50, 20).Margin((5, 0)).Align(Align.Center), Part(30, 10).Align(Align.End)], "5,40,50,20 70,90,30,10" },
        { "fixed sizes", [Part(50, 20).Size(80, 40), Part(30, 10)], "0,30,80,40 90,0,30,100" },
    };

    [Theory]
    [MemberData(nameof(Rows))]
    public void PlacesPartsInARow(string what, WindowObject[] parts, string places)
        => Assert.Equal((what, places), (what, Places(LineLayout.Row(10), new(400, 100), parts)));

    [Fact]
    public void WrappedPartPushesDownFollowingParts()
    {
        var column = LineLayout.Column(10);
        Assert.Equal("0,0,400,20 0,30,400,20", Places(column, new(400, 300), Part(300, 20), Part(50, 20)));
        Assert.Equal("0,0,100,60 0,70,100,20", Places(column, new(100, 300), Part(300, 20), Part(50, 20)));
        Assert.Equal("0,0,100,60 0,70,100,20", Places(column, new(100, 300), Part(300, 20).Width(300), Part(50, 20))); // fixed widths shrink as well
    }

    [Fact]
    public void GridHasAsManyColumnsAsFit()
    {
        WindowObject[] Cells() => [Part(10, 20), Part(10, 50), Part(10, 30)];
        Assert.Equal("0,0,95,50 105,0,95,50 0,60,95,30", Places(new GridLayout(90, 10), new(200, 200), Cells()));
        Assert.Equal("0,0,100,20 0,30,100,50 0,90,100,30", Places(new GridLayout(90, 10), new(100, 200), Cells()));
    }

    [Theory]
    [InlineData(110, "0,0,50,50 60,0,50,50 0,60,50,50")] // all fit into two columns, and grow until they are square
    [InlineData(90, "0,0,50,40 60,0,50,40 0,50,50,40")]
    [InlineData(60, "0,0,30,30 40,0,30,30 80,0,30,30")] // there is only room for one row
    public void GridMakesCellsLargerToFillThePlace(float height, string places)
        => Assert.Equal(places, Places(new GridLayout(30, 10) { fillsPlace = true }, new(110, height), Part(10, 30), Part(10, 30), Part(10, 30)));

    [Fact]
    public void AHiddenPartLeavesItsPlaceToOthers()
    {
        var holder = new FrameLoop().root.Add(new PartHolder { layout = LineLayout.Row(10), size = new(100, 20) });
        var (first, second) = (holder.Add(Part(30, 20)), holder.Add(Part(30, 20)));
        holder.UpdateLayout();
        Assert.Equal(40, second.position.x);
        first.active = false;
        holder.UpdateLayout();
        Assert.Equal(0, second.position.x);
    }
}
