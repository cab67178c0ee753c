using KX;
using KX.Engine;
using Stage.Drawing;
using Stage.Sounds;
using Stage.Windows;
using VL2.Profiles;

namespace VL2.Rewards;

/// <summary>The icons of a resource, which burst out of their source, pause for a moment and fly to their counter.</summary>
internal sealed class ResourcesComponent : WindowComponent
{
    private const float IconSize = 44, BurstRange = 90, NamedRange = 14;

    /// <summary>The duration of each stage in seconds, for the slowest icon. The pause is longer if there is a name to read.</summary>
    private const float BurstTime = 0.9f, PauseTime = 0.1f, TimeToRead = 2, FlightTime = 0.5f;

    private const int Notes = 6;

    /// <summary>From this amount on, a special sound is played at the end.</summary>
    private const int Many = 1000;

    private ResourceEffectItem item;
    private ResourceTargetHandler? target;
    private Vector2 fromPos, toPos;
    private FlyingIcon[] icons = [];
    private Quad[] quads = [];
    private int value, landed;
    private FlyingName? caption;
    private Action? callback, callbackEach;

    public void SetInfo(int value, ResourceEffectItem item, Vector2 from, ResourceTargetHandler? target, Action callback, Action? callbackEach)
    {
        this.value = value;
        this.item = item;
        this.target = target;
        this.callback = callback;
        this.callbackEach = callbackEach;
        caption = FlyingName.Find(item, value);
        if (caption != null) from = Add(caption).FindStart(from);
        fromPos = from;
        toPos = from;
        icons = FlyingIcon.Make(FlyingIconCount.GetCount(item.type, value), caption == null ? BurstRange : NamedRange, turn: (int)item.type * 0.3f);
        quads = new Quad[icons.Length];
        Counters.Keep(item, value);
    }

    /// <summary>Lets all icons land immediately.</summary>
    public void End()
    {
        while (landed < icons.Length) Land();
    }

    protected override void Update(float elapsed)
    {
        base.Update(elapsed);
        if (landed == icons.Length) return;
        if (target == null || !FlightTargets.IsSeen(target)) target = FlightTargets.Find(item, (ResourcesEffectScreen)window!);
        toPos = target.place;
        var arrived = 0;
        foreach (ref var icon in icons.AsSpan())
            if (icon.Step(Frame.UnscaledDeltaTime, BurstTime, caption == null ? PauseTime : TimeToRead, FlightTime)) arrived++;
        caption?.Follow(icons[0].GetPosition(fromPos, toPos)); // the slowest icon
        for (; arrived > 0; arrived--)
        {
            Land();
            PlayNote();
        }
    }

    protected override void Draw(Painter painter)
    {
        DrawCounter(painter);
        if (landed == icons.Length) return;
        var picture = painter.pictures.Get(item.picture);
        var count = 0;
        foreach (var icon in icons)
            if (!icon.hasLanded)
                quads[count++] = new()
                {
                    picture = picture, position = icon.GetPosition(fromPos, toPos), color = Color.white, owner = Color.white,
                    scale = Vector2.one * (icon.scale * IconSize / MathF.Max(picture.size.x, picture.size.y)),
                };
        painter.Draw(quads.AsSpan(0, count));
    }

    /// <summary>Draws the counter again on top of everything, because an open window darkens all windows below it.</summary>
    private void DrawCounter(Painter painter)
    {
        if (target is not { isShown: true } || target.FindInParents<LayoutWindow>() == WindowSystem.Current) return;
        if (target.FindInParents<ResourceItemComponent>() is not { parent: { } place } counter) return;
        painter.Push(place.worldTransform);
        counter.DrawTree(painter);
        painter.Pop();
    }

    protected override void OnDestroyed()
    {
        callback = null;
        callbackEach = null; // the receivers of both callbacks no longer exist
        End();
        base.OnDestroyed();
    }

    /// <summary>Lets one icon land. The counter rises by its share of the amount.</summary>
    private void Land()
    {
        var before = GetShare(landed);
        Counters.Credit(item, GetShare(++landed) - before);
        callbackEach?.Invoke();
        if (landed < icons.Length) return;
        caption?.alpha = 0;
        callback?.Invoke();
    }

    /// <summary>Plays a note of a rising scale when an icon lands. If there are many icons, only some of them play a note.</summary>
    private void PlayNote()
    {
        var note = landed * Notes / icons.Length;
        if (note == (landed - 1) * Notes / icons.Length) return;
        Sound.Play(note == Notes && value >= Many ? "reward" : $"gain/{note}");
    }

    private int GetShare(int icons) => (int)((long)value * icons / this.icons.Length);
}

/// <summary>Determines how many icons represent an amount.</summary>
internal static class FlyingIconCount
{
    /// <summary>Up to this amount, even gold has one icon for each unit.</summary>
    private const int Few = 10;

    private const int Most = 40, GoldOfPicture = 10;

    public static int GetCount(ResourceType type, int amount)
        => amount <= Few ? amount : System.Math.Min(Most, type == ResourceType.Gold ? amount / GoldOfPicture : amount);
}

/// <summary>Finds the target to which a resource flies, usually a counter.</summary>
internal static class FlightTargets
{
    /// <param name="flight">The window in which the resource flies.</param>
    public static ResourceTargetHandler Find(ResourceEffectItem item, ResourcesEffectScreen flight)
    {
        var windows = WindowSystem.VisibleWindows.Where(window => window is not ResourcesEffectScreen).ToArray();
        return windows.SelectMany(window => window.FindAllInChildren<ResourceTargetHandler>())
                .FirstOrDefault(target => target.useInSearch && target.isShown && target.Takes(item))
            ?? (FindPanel(windows) ?? FindPanel([GetHost(flight)])!).AddTempResourceItem(flight, item);
    }

    private static ResourcesPanelModule? FindPanel(IEnumerable<LayoutWindow> windows)
        => windows.SelectMany(window => window.FindAllInChildren<ResourcesPanelModule>())
            .FirstOrDefault(panel => panel.useInSearch && panel.isActiveInTree);

    /// <summary>
    /// Returns the window of the oldest flight, whose counters are used if no other kind of window has any. All flights share them, because separate
    /// counters would cover each other.
    /// </summary>
    private static ResourcesEffectScreen GetHost(ResourcesEffectScreen flight)
    {
        var host = WindowSystem.VisibleWindows.OfType<ResourcesEffectScreen>().LastOrDefault(flight);
        if (host != flight) host.StayFor(flight);
        return host;
    }

    /// <summary>Whether the target is still visible.</summary>
    public static bool IsSeen(ResourceTargetHandler target)
        => target.isShown && WindowSystem.VisibleWindows.Contains(target.FindInParents<LayoutWindow>());
}
