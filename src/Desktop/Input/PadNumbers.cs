namespace Desktop;

/// <summary>
/// Assigns numbers to gamepads. A gamepad that is connected again gets its old number if possible, so that players on the same machine don't swap
/// their controls.
/// </summary>
public sealed class PadNumbers
{
    /// <summary>For each number, the serial number of its last gamepad, and whether this gamepad is disconnected.</summary>
    private readonly List<(string? serial, bool isFree)> numbers = [];

    /// <returns>The gamepad's number, and whether this gamepad is recognised as the last one with that number.</returns>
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
