namespace KX;

// Arrays, among them lists of texts that grow as needed and end with their last text.
public static partial class Utilities
{
    public static void ReverseArray<T>(T[] targetArray) => Array.Reverse(targetArray);

    /// <summary>A copy without the empty entries at the end.</summary>
    public static string?[] ClampArray(string?[] arr)
        => arr[..(Array.FindLastIndex(arr, text => !string.IsNullOrEmpty(text)) + 1)];

    /// <summary>The entry, or an empty text beyond the end.</summary>
    public static string? ClampArrayGet(string?[] arr, int index) => index < arr.Length ? arr[index] : "";

    /// <summary>Stores the text, in a longer copy where the array is too short, and returns the clamped result.</summary>
    public static string?[] ClampArraySet(string?[] arr, int index, string? data)
    {
        if (index >= arr.Length) Array.Resize(ref arr, index + 1);
        arr[index] = data;
        return ClampArray(arr);
    }
}
