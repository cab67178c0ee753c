using System.Numerics;
using System.Runtime.InteropServices;
using System.Text;

namespace Server.Store;

/// <summary>Calculates checksums, which show whether data has changed.</summary>
internal static class Checksum
{
    public static long Of(long person, string key) => Of(person, Encoding.UTF8.GetBytes(key));

    public static long Of(StoredLetter letter) => Of(letter.receiver, $"{letter.sender} {letter.number} {letter.kind} {letter.text}");

    public static long Of(long person, ReadOnlySpan<byte> bytes)
    {
        var sum = BitOperations.Crc32C(uint.MaxValue, (ulong)person);
        var words = MemoryMarshal.Cast<byte, ulong>(bytes);
        foreach (var word in words) sum = BitOperations.Crc32C(sum, word);
        foreach (var rest in bytes[(words.Length * sizeof(ulong))..]) sum = BitOperations.Crc32C(sum, rest);
        return sum;
    }
}
