using KX;
using KX.Engine;
using Stage.Drawing;
using Stage.Sounds;
using Stage.Windows;

namespace VL2.Rewards;

/// <summary>Pictures of a resource that spring out of a place, hang there for a moment and fly to their counter.</summary>
internal sealed class ResourcesComponent : WindowComponent
{
    private const float IconSize = 44, BurstRange = 90, NamedRange = 14;

    /// <summary>Seconds of each stage. The slowest pictures burst in the whole time, the fastest in half of it.</summary>
    private const float BurstTime = 0.9f, PauseTime = 0.1f, TimeToRead = 0.8f, FlightTime = 0.5f;

    private const int Notes = 6;

    /// <summary>So much is heard.</summary>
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
        (this.value, this.item, this.target, this.callback, this.callbackEach) = (value, item, target, callback, callbackEach);
        caption = FlyingName.Find(item, value);
        if (caption != null) from = Add(caption).FindStart(from);
        (fromPos, toPos) = (from, from);
        icons = FlyingIcon.Make(EffectSize.GetCount(item.type, value), caption == null ? BurstRange : NamedRange, turn: (int)item.type * 0.3f);
        quads = new Quad[icons.Length];
        Counters.Keep(item, value);
    }

    /// <summary>Everything lands at once.</summary>
    public void End()
    {
        while (landed < icons.Length) Land();
    }

    protected override void Update(float elapsed)
    {
        base.Update(elapsed);
        if (landed == icons.Length) return;
        if (target == null || !Landings.IsSeen(target)) target = Landings.Find(item, window!);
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

    /// <summary>Out of the shade in which it lies while a window is open above it.</summary>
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
        (callback, callbackEach) = (null, null); // nobody is there any more who could hear it
        End();
        base.OnDestroyed();
    }

    /// <summary>The counter climbs by the share of each picture; the last one brings it to the whole.</summary>
    private void Land()
    {
        var before = GetShare(landed);
        Counters.Land(item, GetShare(++landed) - before);
        callbackEach?.Invoke();
        if (landed < icons.Length) return;
        caption?.alpha = 0;
        callback?.Invoke();
    }

    /// <summary>However many they are, they climb the same few notes.</summary>
    private void PlayNote()
    {
        var note = landed * Notes / icons.Length;
        if (note == (landed - 1) * Notes / icons.Length) return;
        Sound.Play(note == Notes && value >= Many ? "reward" : $"gain/{note}");
    }

    private int GetShare(int icons) => (int)((long)value * icons / this.icons.Length);
}
