/*
 * Tests that FieldUsage tells fields whose value is read from those that are only set. Kettle has
 * the fields, and Cook is the code that uses them.
 */
using VL2.Content;

namespace Content.Tests;

public class FieldUsageTests
{
    [Theory]
    [InlineData(nameof(Kettle.size), true)]
    [InlineData(nameof(Kettle.colour), true)]
    [InlineData(nameof(Kettle.sound), true)]
    [InlineData(nameof(Kettle.weight), false)]
    [InlineData(nameof(Kettle.price), false)]
    public void OnlyFieldsThatTheCodeReadsCountAsUsed(string field, bool isRead)
        => Assert.Equal(isRead, new FieldUsage([typeof(Kettle)]).IsRead(typeof(Kettle).GetField(field)!));

    private interface ILoud
    {
        int GetSound();
    }

    private sealed class Kettle : ILoud
    {
        public int size = 1, colour = 1, sound = 1, weight = 1, price = 1;

        public int GetColour() => colour;

        /// <summary>
        /// Cook calls this only through ILoud, and sound must count as read nevertheless.
        /// </summary>
        public int GetSound() => sound;

        /// <summary>
        /// Nothing outside Kettle calls this, so weight counts as unread, although GetWeight reads
        /// it.
        /// </summary>
        public int GetWeightOfMany() => new[] { 2 }.Sum(count => count * GetWeight());

        private int GetWeight() => weight;
    }

    private static class Cook
    {
        public static int Use(Kettle kettle, ILoud loud)
        {
            // Setting a field is not reading it.
            kettle.price = 3;
            return kettle.size + kettle.GetColour() + loud.GetSound();
        }
    }
}
