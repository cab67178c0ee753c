using KX;
using VL2.ServerApi;

namespace VL2.Profiles;

/// <summary>A section of a profile with the server's latest data. It also counts down the times in the data.</summary>
public abstract class ProfileSection<T> : ISetInfo<T?> where T : class, new()
{
    private Countdown countdown = new();

    /// <summary>The latest data from the server; an empty record if there is none.</summary>
    public T data { get; private set; } = new();

    /// <summary>The remaining times in <see cref="data"/>, in seconds. When one of them has run out, the server has to be asked again.</summary>
    protected virtual IEnumerable<double> times => [];

    public virtual bool SetInfo(T? info)
    {
        var before = data;
        data = info ?? new();
        countdown = new(times);
        return DeepComparison.HasChanged(before, data);
    }

    /// <inheritdoc cref="Countdown.GetSeconds"/>
    public long GetSeconds(double time) => countdown.GetSeconds(time);

    /// <inheritdoc cref="Countdown.Tick"/>
    public virtual bool UpdateTick(float deltaTime) => countdown.Tick(deltaTime);
}
