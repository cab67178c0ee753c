using Server.Machines;

namespace Server.Tests.Machines;

/// <summary>Servers in the same process.</summary>
internal sealed class NearNeighbours : Neighbours
{
    private readonly List<NearNeighbours> all;
    private readonly Lock access = new();
    private Task last = Task.CompletedTask;

    public NearNeighbours(List<NearNeighbours> all)
    {
        this.all = all;
        all.Add(this);
        own = all.Count;
    }

    public override int own { get; }

    public override IReadOnlyCollection<Machine> others => [.. all.Where(one => one != this).Select(one => one.self).OfType<Machine>()];

    public override void Tell<T>(T word, int? to = null)
    {
        var text = Write(word);
        foreach (var other in all.Where(one => one != this && (to ?? one.own) == one.own))
            other.Receive(() => other.OnTold(own, typeof(T).Name, text));
    }

    /// <summary>What others say now doesn't arrive.</summary>
    public void BeCutOff() => Receive(OnMissed);

    /// <summary>For the others this server was gone.</summary>
    public void BeGivenUp() => Receive(OnGivenUp);

    public override void Dispose()
    {
        var machine = self;
        all.Remove(this);
        if (machine != null)
            foreach (var other in all) other.Receive(() => other.OnGone(machine));
    }

    /// <summary>Returns when this server has heard all that was said.</summary>
    public void WaitForAll() => last.Wait();

    private void Receive(Action hear)
    {
        lock (access) last = last.ContinueWith(_ => hear(), TaskScheduler.Default);
    }
}
