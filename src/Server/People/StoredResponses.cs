using System.Runtime.InteropServices;
using System.Security.Cryptography;
using System.Text;
using System.Text.Json.Serialization;
using VL2.ServerApi;

namespace Server.People;

/// <summary>
/// The answers to a player's last changing calls. If an answer is lost, the client repeats the call with the same idempotency key. It
/// then gets the stored answer, and nothing happens a second time.
/// </summary>
public sealed class StoredResponses
{
    private const int MaxAnswers = 16, MaxMarks = 100;

    /// <summary>
    /// Limits the total length of the stored answers, since they are part of the player's document. The latest answer is kept even if it is longer.
    /// </summary>
    private const int MaxCharacters = 50_000;

    public List<StoredResponse> list = [];

    /// <summary>
    /// Hashes of the last presses, including those whose answers were removed. They prevent a server that has hung for minutes from carrying out an
    /// old call a second time.
    /// </summary>
    public byte[] marks = [];

    /// <returns>The answer to the call with this key; null if the key is new.</returns>
    public string? Find(string idempotencyKey)
    {
        if (list.Find(storedResponse => storedResponse.idempotencyKey == idempotencyKey) is { } earlier) return earlier.record;
        return MemoryMarshal.Cast<byte, int>(marks).Contains(GetHash(idempotencyKey))
            ? throw new RefusedException(ErrorCode.ALREADY_HAVE, "This call was already carried out, and its answer is no longer stored") : null;
    }

    public void Add(string idempotencyKey, string record)
    {
        list.Add(new StoredResponse { idempotencyKey = idempotencyKey, record = record });
        while (list.Count > MaxAnswers || (list.Count > 1 && list.Sum(storedResponse => storedResponse.record.Length) > MaxCharacters))
            list.RemoveAt(0);
        marks = [.. marks.TakeLast((MaxMarks - 1) * sizeof(int)), .. BitConverter.GetBytes(GetHash(idempotencyKey))];
    }

    /// <summary>A short hash of a key. Two keys of a player have the same hash so rarely that it doesn't matter.</summary>
    private static int GetHash(string idempotencyKey) => BitConverter.ToInt32(SHA256.HashData(Encoding.UTF8.GetBytes(idempotencyKey)));

    public sealed class StoredResponse
    {
        [JsonPropertyName("press")] public string idempotencyKey = "";

        /// <summary>The answer as JSON, without the player's changed data, which is sent along with it.</summary>
        public string record = "null";
    }
}
