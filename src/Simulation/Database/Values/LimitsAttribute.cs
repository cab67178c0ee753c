using System.Collections;
using System.Globalization;

namespace VL2.Database.Values;

/// <summary>
/// The range of a number, or of all in a list. It leaves much room for what people may think out, but none for what would take all the time or memory
/// of those who play there: players make maps for each other.
/// </summary>
[AttributeUsage(AttributeTargets.Field)]
public sealed class LimitsAttribute(double least, double most) : Attribute
{
    public double least { get; } = least;

    public double most { get; } = most;

    /// <param name="value">A number, a list of them, or null.</param>
    public bool Allow(object? value) => (value as IList ?? new[] { value }).OfType<IConvertible>()
        .Select(number => number.ToDouble(CultureInfo.InvariantCulture)).All(number => number >= least && number <= most);

    /// <summary>Says what is right, to those who have written something else.</summary>
    public string Describe(string field) => string.Create(CultureInfo.InvariantCulture, $"\"{field}\" is at least {least} and at most {most}");
}

/// <summary>Marks a number by which others are divided: a match with a 0 there would end in nonsense.</summary>
[AttributeUsage(AttributeTargets.Field)]
public sealed class DivisorAttribute : Attribute;
