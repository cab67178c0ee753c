namespace Server.People;

/// <summary>
/// What a person's last calls have been answered. When an answer is lost on its way, the game asks again with the same press: then
/// nothing happens a second time.
/// </summary>
public sealed class Answers
{
    private const int Most = 16;

    public List<Answer> list = [];

    public string? Find(string press) => list.Find(answer => answer.press == press)?.text;

    public void Add(string press, string text)
    {
        if (list.Count >= Most) list.RemoveAt(0);
        list.Add(new Answer { press = press, text = text });
    }

    public sealed class Answer
    {
        public string press = "", text = "";
    }
}
