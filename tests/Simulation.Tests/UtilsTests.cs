using VL2;

namespace Simulation.Tests;

public class UtilsTests
{
    [Theory]
    [InlineData(5, 5, false)]
    [InlineData(5, 6, true)]
    [InlineData(0, -0f, false)]
    [InlineData(float.NaN, float.NaN, false)]
    public void AValueIsStoredOnlyWhenItDiffers(float to, float from, bool changed)
    {
        Assert.Equal(changed, Utils.Set(ref to, from));
        Assert.Equal(from, to);
    }

    [Fact]
    public void AnEnumerationIsComparedByItsValue()
    {
        var day = DayOfWeek.Monday;
        Assert.False(Utils.SetEnum(ref day, DayOfWeek.Monday));
        Assert.True(Utils.SetEnum(ref day, DayOfWeek.Friday));
        Assert.Equal(DayOfWeek.Friday, day);
    }

    [Theory]
    [InlineData(new[] { 1, 3 }, new[] { 1, 2 }, true, true)]
    [InlineData(new[] { 1, 2 }, new[] { 1, 2 }, false, true)]
    [InlineData(new[] { 1 }, new[] { 1, 2 }, true, false)]
    [InlineData(null, new int[0], true, false)]
    public void AnArrayIsKeptWhileItsLengthFits(int[]? to, int[] from, bool changed, bool kept)
    {
        var old = to;
        Assert.Equal(changed, Utils.Set(ref to, from));
        Assert.Equal(from, to);
        Assert.Equal(kept, to == old);
        Assert.NotSame(from, to);
    }

    [Fact]
    public void RecordsAreRefreshedInPlaceWhileTheirNumberFits()
    {
        Record[]? records = null;
        Assert.True(Utils.SetInfo(ref records, [1, 2]));
        var (first, second) = (records[0], records[1]);

        Assert.True(Utils.SetInfo(ref records, [7, 8]));
        Assert.False(Utils.SetInfo(ref records, [7, 8]));
        Assert.Equal([first, second], records);
        Assert.Equal([7, 8], records.Select(record => record.value));

        Assert.True(Utils.SetInfo(ref records, [7]));
        Assert.NotSame(first, Assert.Single(records));
    }

    private class Record : ISetInfo<int>
    {
        public int value;

        public bool SetInfo(int data) => Utils.Set(ref value, data);
    }
}
