namespace Server.Machines;

/// <summary>For a server that has its people for itself.</summary>
public sealed class NoNeighbours : Neighbours
{
    public override int own => 0;
    public override IReadOnlyCollection<Machine> others => [];

    public override void Join(Func<Machine> describe) { }

    public override void Tell<T>(T word, int? to = null) { }

    public override void Dispose() { }
}
