/*
 * Checks the natural ordering of AlphanumComparatorFast and the letter-case helpers of
 * StringUtilities.
 */
using KX;

namespace Kx.Tests.Text;

public class LetterTests
{
    /// <summary>
    /// The numbers of 20 and 21 digits exceed even ulong, so they cannot be compared by parsing. A
    /// value that is not a string makes the pair equal.
    /// </summary>
    [Theory]
    [InlineData("item2", "item10", -1)]
    [InlineData("a", "a1", -1)]
    [InlineData("a1b2", "a1b2", 0)]
    [InlineData("1", "a", -1)]
    [InlineData("007", "8", -1)]
    [InlineData("99999999999999999999", "100000000000000000000", -1)]
    [InlineData("text", 5, 0)]
    public void NaturalOrderComparesNumbersByValue(object a, object b, int expected)
    {
        var order = new AlphanumComparatorFast();
        Assert.Equal(expected, Math.Sign(order.Compare(a, b)));
        // Swapping the arguments must flip the sign, or sorting would depend on the order of the
        // input.
        Assert.Equal(-expected, Math.Sign(order.Compare(b, a)));
    }

    [Fact]
    public void LetterCaseFollowsWords()
    {
        Assert.Equal("", StringUtilities.UppercaseFirst(null));
        Assert.Equal("Hello", StringUtilities.UppercaseFirst("hello"));
        // A space or an opening parenthesis begins a new word, a hyphen does not.
        Assert.Equal("Hello World-wide (Test)", StringUtilities.UppercaseWords("hello world-wide (test)"));
        Assert.Equal("Hello world", StringUtilities.ToSentenceCase("HelloWorld"));
        Assert.Equal("Shop/Offer popup", StringUtilities.ToPopupSentenceCase("ShopOfferPopup"));
    }
}
