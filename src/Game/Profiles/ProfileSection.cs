using KX;
using VL2.ServerApi;

namespace VL2.Profiles;

/// <summary>A part of a profile, as the server has last described it. The seconds that came with it run out here.</summary>
public abstract class ProfileSection<T> : ISetInfo<T?> where T : class, new()
{
    private Countdown countdown = new();

    /// <summary>What the server has said last; an empty record before that.</summary>
    public T data { get; private set; } = new();

    /// <summary>The seconds in <see cref="data"/> after which the server has something new to tell.</summary>
    protected virtual IEnumerable<double> times => [];

    public virtual bool SetInfo(T? info)
    {
        var before = data;
        data = info ?? new();
        countdown = new(times);
        return RecordNews.IsNews(before, data);
    }

    /// <inheritdoc cref="Countdown.GetSeconds"/>
    public long GetSeconds(double time) => countdown.GetSeconds(time);

    /// <inheritdoc cref="Countdown.Tick"/>
    public virtual bool UpdateTick(float deltaTime) => countdown.Tick(deltaTime);
}
