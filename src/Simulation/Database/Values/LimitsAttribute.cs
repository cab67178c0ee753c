using System.Collections;
using System.Globalization;

namespace VL2.Database.Values;

/// <summary>The allowed range of a number, or of all numbers in a list.</summary>
[AttributeUsage(AttributeTargets.Field)]
public sealed class LimitsAttribute(double least, double most) : Attribute
{
    public double least { get; } = least;

    public double most { get; } = most;

    /// <param name="value">A number, a list of numbers, or null.</param>
    public bool Allow(object? value) => (value as IList ?? new[] { value }).OfType<IConvertible>()
        .Select(number => number.ToDouble(CultureInfo.InvariantCulture)).All(number => number >= least && number <= most);

    /// <summary>The error message for a value outside of the range.</summary>
    public string Describe(string field) => string.Create(CultureInfo.InvariantCulture, $"\"{field}\" is at least {least} and at most {most}");
}

/// <summary>Marks a number that is used as a divisor, and so must be above 0.</summary>
[AttributeUsage(AttributeTargets.Field)]
public sealed class PositiveAttribute : Attribute;
