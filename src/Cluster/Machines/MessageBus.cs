using System.Text;
using System.Threading.Channels;
using Cluster.Store;
using KX.Engine;

namespace Cluster.Machines;

/// <summary>Sends messages between servers as notifications of their database. Received messages are handled one after the other.</summary>
internal sealed class MessageBus : IDisposable
{
    /// <summary>
    /// The maximum length of a text in a notification, in bytes. PostgreSQL allows fewer than 8,000 for the whole notification. Longer texts are sent
    /// through a table.
    /// </summary>
    private const int MaxTextBytes = 7800;

    private const int MaxBatchSize = 500;

    /// <summary>Sends messages as notifications. A message with receiver 0 goes to all other servers.</summary>
    private const string Notify = """
        select pg_notify('machine_' || machine.number, word.text)
        from unnest($2, $3) with ordinality word (receiver, text, place)
            join machines machine on machine.number = word.receiver or word.receiver = 0 and machine.number <> $1
        order by place
        """;

    private readonly Postgres database;
    private readonly int own;
    private readonly Action<int, string, string> handler;
    private readonly Action onLost;
    private readonly Channel<(int to, string subject, string text)> outgoing = Channel.CreateUnbounded<(int, string, string)>();
    private readonly Channel<Func<Task>> incoming = Channel.CreateUnbounded<Func<Task>>();
    private readonly Dictionary<int, long> lastNumbers = [];
    private readonly Task working;

    /// <param name="own">The number of this server.</param>
    /// <param name="handler">Called for each message with the number of the sender, the subject and the text.</param>
    /// <param name="onLost">Called when messages couldn't be sent.</param>
    public MessageBus(Postgres database, int own, Action<int, string, string> handler, Action onLost)
    {
        (this.database, this.own, this.handler, this.onLost) = (database, own, handler, onLost);
        working = Task.WhenAll(Task.Run(SendAll), Task.Run(HandleAll));
    }

    /// <summary>The command by which a server starts to receive messages.</summary>
    public static string Listen(int own) => $"insert into machines values ({own}) on conflict do nothing; listen machine_{own}";

    public void Send(string subject, string text, int? to) => outgoing.Writer.TryWrite((to ?? 0, subject, text));

    /// <summary>Runs an action after all messages received so far have been handled.</summary>
    public void Do(Action work) => incoming.Writer.TryWrite(() =>
    {
        work();
        return Task.CompletedTask;
    });

    public void Receive(string notice) => incoming.Writer.TryWrite(() => Handle(notice));

    /// <summary>Delivers the remaining messages, and stops.</summary>
    public void Dispose()
    {
        outgoing.Writer.TryComplete();
        incoming.Writer.TryComplete();
        working.Wait();
        database.Dispose();
    }

    private async Task SendAll()
    {
        var count = 0L;
        while (await outgoing.Reader.WaitToReadAsync())
        {
            var (receivers, notices, longOnes) = (new List<int>(), new List<string>(), new List<(long number, string text)>());
            while (notices.Count < MaxBatchSize && outgoing.Reader.TryRead(out var word))
            {
                var isLong = Encoding.UTF8.GetByteCount(word.text) > MaxTextBytes;
                if (isLong) longOnes.Add((++count, word.text));
                else count++;
                receivers.Add(word.to);
                notices.Add($"{own} {count} {word.subject}{(isLong ? "" : $" {word.text}")}");
            }
            if (!await Try(() => Send([.. receivers], [.. notices], longOnes))) onLost();
        }
    }

    private Task Send(int[] receivers, string[] notices, List<(long number, string text)> longOnes)
    {
        (string, object[]) notifying = (Notify, [own, receivers, notices]);
        return longOnes.Count == 0 ? database.Run(notifying) : database.Run(
            ("delete from long_words where time < now() - interval '1 minute'", []),
            ("insert into long_words select $1, number, text from unnest($2, $3) word (number, text) on conflict do nothing",
                [own, longOnes.Select(word => word.number).ToArray(), longOnes.Select(word => word.text).ToArray()]),
            notifying);
    }

    private async Task HandleAll()
    {
        await foreach (var next in incoming.Reader.ReadAllAsync()) await Try(next);
    }

    private async Task Handle(string notice)
    {
        var parts = notice.Split(' ', 4);
        var (sender, number) = (int.Parse(parts[0]), long.Parse(parts[1]));
        if (number <= lastNumbers.GetValueOrDefault(sender)) return; // a notification can come twice, if the database went away while it was sent
        lastNumbers[sender] = number;
        var text = parts.Length == 4 ? parts[3]
            : await database.Find("select text from long_words where sender = $1 and number = $2", row => row.GetString(0), sender, number);
        if (text != null) handler(sender, parts[2], text);
    }

    private static async Task<bool> Try(Func<Task> work)
    {
        try
        {
            await work();
            return true;
        }
        catch (Exception error)
        {
            Log.Error("Messages between servers were lost", error);
            return false;
        }
    }
}
