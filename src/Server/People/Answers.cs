namespace Server.People;

/// <summary>
/// What a person's last calls have been answered. When an answer is lost on its way, the game asks again with the same press: then
/// nothing happens a second time.
/// </summary>
public sealed class Answers
{
    private const int Most = 16;

    /// <summary>
    /// How long all answers together can be, since they are saved with each call. Whoever opens a thousand chests at once gets a long one.
    /// </summary>
    private const int MostCharacters = 50_000;

    public List<Answer> list = [];

    public Answer? Find(string? press) => list.Find(answer => answer.press == press);

    public void Add(string press, string record)
    {
        list.Add(new Answer { press = press, record = record });
        while (list.Count > Most || (list.Count > 1 && list.Sum(answer => answer.record.Length) > MostCharacters)) list.RemoveAt(0);
    }

    public sealed class Answer
    {
        public string press = "";

        /// <summary>The answer as JSON. What comes along with it is put together anew.</summary>
        public string record = "null";
    }
}
