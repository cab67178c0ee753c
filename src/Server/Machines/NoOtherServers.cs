namespace Server.Machines;

/// <summary>For a server that has its people for itself.</summary>
public sealed class NoOtherServers : OtherServers
{
    public override int own => 0;
    public override IReadOnlyCollection<KnownServer> all => [];

    public override void Join(Func<KnownServer> describe) { }

    public override void Tell<T>(T word, int? to = null) { }

    public override void Dispose() { }
}
