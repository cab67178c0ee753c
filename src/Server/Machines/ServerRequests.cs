using System.Collections.Concurrent;

namespace Server.Machines;

/// <summary>The questions that servers ask each other. Question and answer are separate messages with the same number.</summary>
internal sealed class ServerRequests
{
    /// <summary>How long an answer can take. Judging battles takes a while.</summary>
    private static readonly TimeSpan timeout = TimeSpan.FromMinutes(1);

    private readonly OtherServers otherServers;
    private readonly ConcurrentDictionary<string, Func<string, Task<string>>> subjects = new();
    private readonly ConcurrentDictionary<long, PendingRequest> open = new();
    private long last;

    public ServerRequests(OtherServers otherServers)
    {
        this.otherServers = otherServers;
        otherServers.Subscribe<Question>((from, question) => Task.Run(async () => otherServers.Send(await Find(question), from))
            .LogErrors("A question of another server couldn't be answered"));
        otherServers.Subscribe<Answer>((_, answer) =>
        {
            if (open.TryRemove(answer.number, out var pendingRequest)) pendingRequest.answer.TrySetResult(answer);
        });
        otherServers.ServerLost += serverInfo =>
        {
            foreach (var pendingRequest in open.Values)
                if (pendingRequest.server == serverInfo.number) pendingRequest.GiveUp();
        };
        // messages are lost if either side is disconnected
        otherServers.Missed += () =>
        {
            foreach (var pendingRequest in open.Values) otherServers.Send(pendingRequest.question, pendingRequest.server);
            otherServers.Send(new HasMissed());
        };
        otherServers.Subscribe<HasMissed>((from, _) =>
        {
            foreach (var pendingRequest in open.Values)
                if (pendingRequest.server == from) otherServers.Send(pendingRequest.question, from);
        });
    }

    public void Add<TQuestion, TAnswer>(Func<TQuestion, Task<TAnswer>> answer) => subjects[typeof(TQuestion).Name]
        = async text => OtherServers.Write(await answer(OtherServers.Read<TQuestion>(text)));

    public async Task<TAnswer> Ask<TQuestion, TAnswer>(TQuestion question, int server)
    {
        var number = Interlocked.Increment(ref last);
        var pendingRequest = open[number] = new(server, new(number, typeof(TQuestion).Name, OtherServers.Write(question)));
        try
        {
            otherServers.Send(pendingRequest.question, server);
            if (otherServers.all.All(serverInfo => serverInfo.number != server)) pendingRequest.GiveUp(); // it has just shut down
            var (_, text, fault, canPass) = await pendingRequest.answer.Task.WaitAsync(timeout);
            if (text != null) return OtherServers.Read<TAnswer>(text);
            throw canPass ? new IOException(fault) : new InvalidOperationException(fault);
        }
        catch (TimeoutException error)
        {
            throw new IOException("Another server doesn't respond", error);
        }
        finally
        {
            open.TryRemove(number, out _);
        }
    }

    private async Task<Answer> Find(Question question)
    {
        try
        {
            return new(question.number, await subjects[question.subject](question.text), null, false);
        }
        catch (Exception error)
        {
            return new(question.number, null, error.Message, Background.IsTransient(error));
        }
    }

    private sealed record PendingRequest(int server, Question question)
    {
        public readonly TaskCompletionSource<Answer> answer = new(TaskCreationOptions.RunContinuationsAsynchronously);

        public void GiveUp() => answer.TrySetResult(new(question.number, null, "The server has ended", true));
    }

    /// <summary>Tells the other servers that this server may have missed messages, so that they repeat their questions.</summary>
    private sealed record HasMissed;

    private sealed record Question(long number, string subject, string text);

    /// <param name="text">Null if there was an error.</param>
    /// <param name="canPass">Whether a later attempt may succeed.</param>
    private sealed record Answer(long number, string? text, string? fault, bool canPass);
}
