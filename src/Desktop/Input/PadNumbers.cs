namespace Desktop;

/// <summary>
/// Assigns numbers to gamepads. A reconnected gamepad gets its old number back if it can be recognised. Otherwise players in a local match could swap
/// their controls.
/// </summary>
public sealed class PadNumbers
{
    /// <summary>For each number, the serial number of its last gamepad, and whether it is disconnected.</summary>
    private readonly List<(string? serial, bool isFree)> numbers = [];

    /// <returns>The number, and whether it is certainly the same gamepad as before.</returns>
    public (int number, bool isSame) Take(string? serial)
    {
        var number = numbers.FindIndex(last => last.isFree && last.serial == serial);
        var isSame = number >= 0 && serial != null && numbers.Count(last => last.serial == serial) == 1; // cheap gamepads share one serial number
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
