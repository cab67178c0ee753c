namespace Desktop;

/// <summary>
/// Numbers the gamepads. One that comes back gets the number that it had before, as far as it can be told from others: where several people play,
/// each would otherwise lead what belongs to somebody else.
/// </summary>
public sealed class PadNumbers
{
    /// <summary>What the maker has written into the last gamepad that had the number, and whether that is gone.</summary>
    private readonly List<(string? serial, bool isFree)> numbers = [];

    /// <returns>Also whether it is surely the same gamepad that had the number before.</returns>
    public (int number, bool isSame) Take(string? serial)
    {
        var number = numbers.FindIndex(last => last.isFree && last.serial == serial);
        var isSame = number >= 0 && serial != null && numbers.Count(last => last.serial == serial) == 1; // cheap ones are all written alike
        if (number < 0) number = numbers.FindIndex(last => last.isFree);
        if (number < 0)
        {
            number = numbers.Count;
            numbers.Add(default);
        }
        numbers[number] = (serial, false);
        return (number, isSame);
    }

    public void Free(int number) => numbers[number] = numbers[number] with { isFree = true };
}
