using KX;
using KX.Engine;
using Stage.Drawing;
using Stage.Sounds;
using Stage.Windows;
using VL2.Profiles;

namespace VL2.Rewards;

/// <summary>Pictures of a resource that spring out of a place, hang there for a moment and fly to their counter.</summary>
internal sealed class ResourcesComponent : WindowComponent
{
    private const float IconSize = 44, BurstRange = 90, NamedRange = 14;

    /// <summary>Seconds of each stage. The slowest pictures burst in the whole time, the fastest in half of it.</summary>
    private const float BurstTime = 0.9f, PauseTime = 0.1f, TimeToRead = 2, FlightTime = 0.5f;

    private const int Notes = 6;

    /// <summary>The amount from which on the player hears that it is much.</summary>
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
        icons = FlyingIcon.Make(EffectSize.GetCount(item.type, value), caption == null ? BurstRange : NamedRange, turn: (int)item.type * 0.3f);
        quads = new Quad[icons.Length];
        Counters.Keep(item, value);
    }

    /// <summary>Lets everything land at once.</summary>
    public void End()
    {
        while (landed < icons.Length) Land();
    }

    protected override void Update(float elapsed)
    {
        base.Update(elapsed);
        if (landed == icons.Length) return;
        if (target == null || !Landings.IsSeen(target)) target = Landings.Find(item, (ResourcesEffectScreen)window!);
        toPos = target.place;
        var arrived = 0;
        foreach (ref var icon in icons.AsSpan())
            if (icon.Step(Frame.UnscaledDeltaTime, BurstTime, caption == null ? PauseTime : TimeToRead, FlightTime)) arrived++;
        caption?.Follow(icons[0].GetPlace(fromPos, toPos)); // the slowest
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
                    picture = picture, position = icon.GetPlace(fromPos, toPos), color = Color.white, owner = Color.white,
                    scale = Vector2.one * (icon.scale * IconSize / MathF.Max(picture.size.x, picture.size.y)),
                };
        painter.Draw(quads.AsSpan(0, count));
    }

    /// <summary>Draws the counter once more on top, since it lies in the shade while a window is open above it.</summary>
    private void DrawCounter(Painter painter)
    {
        if (target is not { isShown: true } || target.FindUp<LayoutWindow>() == WindowSystem.Current) return;
        if (target.FindUp<ResourceItemComponent>() is not { parent: { } place } counter) return;
        painter.Push(place.worldTransform);
        counter.DrawTree(painter);
        painter.Pop();
    }

    protected override void OnDestroyed()
    {
        callback = null;
        callbackEach = null; // nobody is there any more who could hear it
        End();
        base.OnDestroyed();
    }

    /// <summary>Lets one picture land. The counter climbs by its share, and the last one brings it to the whole.</summary>
    private void Land()
    {
        var before = GetShare(landed);
        Counters.Land(item, GetShare(++landed) - before);
        callbackEach?.Invoke();
        if (landed < icons.Length) return;
        caption?.alpha = 0;
        callback?.Invoke();
    }

    /// <summary>Plays one of a few rising notes, however many pictures land.</summary>
    private void PlayNote()
    {
        var note = landed * Notes / icons.Length;
        if (note == (landed - 1) * Notes / icons.Length) return;
        Sound.Play(note == Notes && value >= Many ? "reward" : $"gain/{note}");
    }

    private int GetShare(int icons) => (int)((long)value * icons / this.icons.Length);
}

/// <summary>Says in how many pictures an amount flies.</summary>
internal static class EffectSize
{
    /// <summary>The greatest amount that is shown one by one.</summary>
    private const int Few = 10;

    private const int Most = 40, GoldOfPicture = 10;

    public static int GetCount(ResourceType type, int amount)
        => amount <= Few ? amount : System.Math.Min(Most, type == ResourceType.Gold ? amount / GoldOfPicture : amount);
}

/// <summary>Finds the counter to which a resource flies, wherever that is on the screen.</summary>
internal static class Landings
{
    /// <param name="flight">The window in which the resource flies.</param>
    public static ResourceTargetHandler Find(ResourceEffectItem item, ResourcesEffectScreen flight)
    {
        var windows = WindowSystem.SeenWindows.Where(window => window is not ResourcesEffectScreen).ToArray();
        return windows.SelectMany(window => window.FindAllDown<ResourceTargetHandler>())
                .FirstOrDefault(target => target.useInSearch && target.isShown && target.Takes(item))
            ?? (FindPanel(windows) ?? FindPanel([GetHost(flight)])!).AddTempResourceItem(flight, item);
    }

    private static ResourcesPanelModule? FindPanel(IEnumerable<LayoutWindow> windows)
        => windows.SelectMany(window => window.FindAllDown<ResourcesPanelModule>())
            .FirstOrDefault(panel => panel.useInSearch && panel.isActiveInTree);

    /// <summary>Where no window has counters, the first of all that flies has them for the others too: else they would cover each other.</summary>
    private static ResourcesEffectScreen GetHost(ResourcesEffectScreen flight)
    {
        var host = WindowSystem.SeenWindows.OfType<ResourcesEffectScreen>().LastOrDefault(flight);
        if (host != flight) host.StayFor(flight);
        return host;
    }

    /// <summary>Whether the player still sees the counter.</summary>
    public static bool IsSeen(ResourceTargetHandler target)
        => target.isShown && WindowSystem.SeenWindows.Contains(target.FindUp<LayoutWindow>());
}
