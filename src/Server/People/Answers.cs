using System.Runtime.InteropServices;
using System.Security.Cryptography;
using System.Text;
using VL2.ServerApi;

namespace Server.People;

/// <summary>
/// What a person's last calls have been answered. When an answer is lost on its way, the game asks again with the same press: then
/// nothing happens a second time.
/// </summary>
public sealed class Answers
{
    private const int Most = 16, MostMarks = 100;

    /// <summary>
    /// How long all answers together can be, since they are saved with each call. Whoever opens a thousand chests at once gets a long one.
    /// </summary>
    private const int MostCharacters = 50_000;

    public List<Answer> list = [];

    /// <summary>
    /// The marks of the last presses, which are known for far longer than their answers: a server that has hung for minutes goes on with calls that
    /// were repeated elsewhere long before.
    /// </summary>
    public byte[] marks = [];

    /// <returns>What this press was answered; null if it is new.</returns>
    public string? Find(string press)
    {
        if (list.Find(answer => answer.press == press) is { } earlier) return earlier.record;
        return MemoryMarshal.Cast<byte, int>(marks).Contains(GetMark(press))
            ? throw new Refusal(ErrorCode.ALREADY_HAVE, "This was done long ago, and its answer is gone") : null;
    }

    public void Add(string press, string record)
    {
        list.Add(new Answer { press = press, record = record });
        while (list.Count > Most || (list.Count > 1 && list.Sum(answer => answer.record.Length) > MostCharacters)) list.RemoveAt(0);
        marks = [.. marks.TakeLast((MostMarks - 1) * sizeof(int)), .. BitConverter.GetBytes(GetMark(press))];
    }

    /// <summary>A few bytes by which a press is known. That two have the same is so rare that nobody will meet it.</summary>
    private static int GetMark(string press) => BitConverter.ToInt32(SHA256.HashData(Encoding.UTF8.GetBytes(press)));

    public sealed class Answer
    {
        public string press = "";

        /// <summary>The answer as JSON. What comes along with it is put together anew.</summary>
        public string record = "null";
    }
}
