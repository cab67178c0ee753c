using KX;
using KX.Engine;
using Stage.Animation;
using Stage.Input;

namespace Stage.Windows.Components;

/// <summary>Parts side by side, with the selected one in the middle. It turns by dragging, the wheel, a click or code.</summary>
public class CarouselComponent : WindowComponent
{
    private const float SideAlpha = 0.75f;
    private const float SideScale = 0.86f;

    private readonly List<WindowComponent> items = [];
    private Spring turn = new(0);
    private WheelSteps wheel;
    private float grabbedAt;
    private bool isHeld;

    public float itemWidth { get; set; } = 300;

    /// <summary>Whether the first part follows the last.</summary>
    public bool isLoop { get; set; }

    /// <summary>The index of the part in the middle; -1 if the carousel is empty.</summary>
    public int selectedIndex { get; private set; } = -1;

    /// <summary>
    /// How far the carousel has turned, in parts: 0 shows the first part, and 0.5 is halfway to the second. Setting it turns the carousel without
    /// animation.
    /// </summary>
    public float value
    {
        get => turn.value;
        set
        {
            (turn.target, isHeld) = (value, false);
            turn.Finish();
            PlaceItems();
        }
    }

    public event Action<int, WindowComponent>? ItemSelected;

    public override bool takesPointer => true;
    public override bool clipsParts => true;

    public T AddItem<T>(T item) where T : WindowComponent
    {
        items.Add(item);
        AddPart(item);
        var index = items.Count - 1;
        if (item is ICarouselItem registered) registered.OnRegister(index, MoveTo);
        else if (item is ButtonComponent button) button.PointerUp += () => MoveTo(index);
        PlaceItems();
        return item;
    }

    /// <summary>Turns to a part, the shorter way round in a loop.</summary>
    public void MoveTo(int index)
    {
        var way = index - turn.target;
        if (isLoop && items.Count > 0) way -= MathF.Round(way / items.Count) * items.Count;
        turn.target += way;
    }

    public void MoveBy(int steps) => turn.target = Limit(MathF.Round(turn.target) + steps);

    public override void OnPartSelected(WindowObject part)
    {
        if (items.FindIndex(item => part.WithParents().Contains(item)) is var index and >= 0) MoveTo(index);
    }

    public override bool OnPointerDown(PointerEvent press) => press.button == 0;

    public override bool OnDragBegin(PointerEvent press, PointerEvent move)
    {
        var moved = ToLocal(move.position) - ToLocal(press.position);
        if (items.Count < 2 || MathF.Abs(moved.y) > MathF.Abs(moved.x)) return false;
        (isHeld, grabbedAt) = (true, turn.value + ToLocal(press.position).x / step);
        OnDragged(move);
        return true;
    }

    public override void OnDragged(PointerEvent move)
    {
        var before = turn.value;
        turn.value = turn.target = grabbedAt - ToLocal(move.position).x / step;
        if (Frame.UnscaledDeltaTime > 0) turn.velocity = (turn.value - before) / Frame.UnscaledDeltaTime;
        PlaceItems();
    }

    /// <summary>After a quick drag, the carousel moves on by one part.</summary>
    public override void OnDragEnd(PointerEvent release)
    {
        isHeld = false;
        turn.target = Limit(MathF.Round(turn.value + Math.Clamp(turn.velocity * 0.15f, -1, 1)));
    }

    public override void OnPointerCancelled(PointerEvent press)
    {
        if (isHeld) OnDragEnd(press);
    }

    public override bool OnScrolled(PointerEvent at, Vector2 turns)
    {
        MoveBy(-wheel.Take(Math.Clamp(turns.x + turns.y, -1, 1))); // on some systems a fast turn sends larger values, which would skip parts
        return true;
    }

    protected override void ArrangeParts() => PlaceItems();

    protected override void Update(float elapsed)
    {
        base.Update(elapsed);
        if (isHeld || turn.isResting) return;
        turn.Step(Frame.UnscaledDeltaTime, Theme.scrollStiffness, 0.8f);
        PlaceItems();
    }

    private float step => itemWidth + Theme.gap;

    private float Limit(float place) => isLoop ? place : Math.Clamp(place, 0, Math.Max(0, items.Count - 1));

    private void PlaceItems()
    {
        if (items.Count == 0) return;
        for (var i = 0; i < items.Count; i++)
        {
            var away = i - turn.value;
            if (isLoop) away -= MathF.Round(away / items.Count) * items.Count;
            var beside = MathF.Min(1, MathF.Abs(away));
            items[i].Place(new(size.x / 2 + away * step - itemWidth / 2, 0, itemWidth, size.y), Align.Stretch, Align.Center);
            items[i].motion.ScaleTo(1 - (1 - SideScale) * beside);
            var alpha = 1 - (1 - SideAlpha) * beside;
            if (items[i] is ICarouselItem item) item.SetCarouselAlpha(alpha);
            else items[i].alpha = alpha;
        }
        Select(((int)MathF.Round(turn.value) % items.Count + items.Count) % items.Count);
    }

    private void Select(int index)
    {
        if (index == selectedIndex) return;
        var before = selectedIndex;
        selectedIndex = index;
        if (before >= 0) (items[before] as ICarouselItem)?.OnElementDeselected(before);
        (items[index] as ICarouselItem)?.OnElementSelected(index);
        ItemSelected?.Invoke(index, items[index]);
    }
}

/// <summary>A part of a carousel that is notified when it is selected or deselected.</summary>
public interface ICarouselItem
{
    /// <summary>Tells the part its index. <paramref name="select"/> turns the carousel to the part with a given index.</summary>
    void OnRegister(int index, Action<int> select);

    /// <summary>Called when the carousel turns to this part.</summary>
    void OnElementSelected(int index);

    void OnElementDeselected(int index);

    /// <summary>Sets the opacity: 1 in the middle, less beside it.</summary>
    void SetCarouselAlpha(float alpha);
}
