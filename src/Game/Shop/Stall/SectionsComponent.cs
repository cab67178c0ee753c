using KX;
using Stage.Windows;
using Stage.Windows.Components;
using Stage.Windows.Layout;
using VL2.ServerApi;

namespace VL2.Shop;

/// <summary>All sections side by side. It knows at which of them the player is.</summary>
internal sealed class SectionsComponent : ScrollComponent
{
    private const int SeenAtOnce = 4, Unfolding = 2;

    private readonly ListComponent sections;

    /// <summary>The section to which the player was led. It may lie too near to the end to come to the beginning of the view.</summary>
    private ShopSection? goal;

    private (ShopSection section, Product[] products)[] shown = [];

    /// <summary>Where each section began when they were last arranged.</summary>
    private (ShopSection section, float start)[] starts = [];

    /// <summary>How many products are filled in. What can't be seen yet comes in the frames after the first, so that nobody waits for it.</summary>
    private int unfolded = SeenAtOnce;

    public SectionsComponent()
        : this(new()
        {
            template = () => new SectionComponent(), layout = LineLayout.Row(2 * Theme.panelPadding),
            padding = (Theme.gap, 0, Theme.gap, BoothComponent.BarRoom),
        })
    { }

    private SectionsComponent(ListComponent sections) : base(sections, horizontal: true, vertical: false) => this.sections = sections;

    /// <summary>The section that the player was led to, or else the first one that can be seen.</summary>
    public int current => goal != null ? Find(goal) : int.Max(0, Enumerable.Range(0, sections.Count).Count(index => IsSeen(GetStart(index))) - 1);

    private int count => shown.Sum(found => found.products.Length);

    public void SetInfo((ShopSection section, Product[] products)[] shown)
    {
        this.shown = shown;
        if (goal != null && Find(goal) < 0) goal = null; // a section can be sold out before the player's eyes
        Fill();
    }

    public void Lead(int index)
    {
        if (index > 0) Unfold(count);
        window?.UpdateLayout();
        goal = shown[index].section;
        GoToGoal();
    }

    public override bool OnScrolled(PointerEvent at, Vector2 turns)
    {
        goal = null;
        return base.OnScrolled(at, turns);
    }

    public override void OnDragged(PointerEvent move)
    {
        goal = null;
        base.OnDragged(move);
    }

    public override void OnPartSelected(WindowObject part)
    {
        goal = null;
        base.OnPartSelected(part);
    }

    /// <summary>Leaves out what lies in other sections. Else a section that is seen whole would make way for an edge of the next one.</summary>
    protected override Rect FindSurroundings(WindowObject part)
        => base.FindSurroundings(part).Intersect(PlaceOf(part.FindUp<SectionComponent>()!).Inset(-Theme.gap));

    protected override void Update(float elapsed)
    {
        base.Update(elapsed);
        Unfold(unfolded + Unfolding);
    }

    private void Unfold(int wanted)
    {
        if (unfolded >= count) return;
        unfolded = wanted;
        Fill();
    }

    /// <summary>
    /// Makes each section as wide as all that is seen at once, or wider. The player goes on seeing the same one, whatever a new day has brought
    /// before it.
    /// </summary>
    protected override void ArrangeParts()
    {
        var (before, seen) = (offset.x, starts.LastOrDefault(place => IsSeen(place.start)));
        for (var i = 0; i < sections.Count; i++) sections.GetItem<SectionComponent>(i).MinWidth(size.x - 2 * Theme.gap);
        base.ArrangeParts();
        starts = [.. shown.Take(sections.Count).Select((found, index) => (found.section, GetStart(index)))];
        var now = Array.Find(starts, place => place.section == seen.section);
        if (now.section != null && now.start != seen.start)
            normalizedPosition = new((before + now.start - seen.start) / MathF.Max(1, contentSize.x - size.x), 1);
        GoToGoal();
    }

    private void GoToGoal()
    {
        if (goal != null && Find(goal) < sections.Count) Reveal(new(GetStart(Find(goal)) - Theme.gap, 0, size.x, 0));
    }

    private int Find(ShopSection section) => Array.FindIndex(shown, found => found.section == section);

    private bool IsSeen(float start) => start <= offset.x + size.x / 4;

    private void Fill()
    {
        var before = 0; // products of the sections further left
        sections.Fill<SectionComponent>(CountSections(), (part, index) =>
        {
            var (section, products) = shown[index];
            part.SetInfo(section, products, int.Min(products.Length, unfolded - before));
            before += products.Length;
        });
    }

    private int CountSections()
    {
        var (sections, products) = (0, 0);
        while (sections < shown.Length && products < unfolded)
        {
            products += shown[sections].products.Length;
            sections++;
        }
        return sections;
    }

    private float GetStart(int index) => sections.GetItem<SectionComponent>(index).position.x * sections.scale.x;
}

/// <summary>A title over products side by side.</summary>
internal sealed class SectionComponent : WindowComponent
{
    private readonly Group header = new() { layout = LineLayout.Row(Theme.gap) };
    private readonly TextComponent title = new() { role = TextRole.Title, maxLines = 1 };
    private readonly CountdownComponent time = new() { role = TextRole.Badge, maxLines = 1 };
    private readonly ListComponent products = new() { template = () => new ProductComponent(isOnCounter: true), layout = LineLayout.Row(Theme.gap) };
    private ShopSection? section;
    private Product[] goods = [];

    public SectionComponent()
    {
        layout = LineLayout.Column(Theme.smallGap);
        Add(header);
        header.Add(title);
        header.Add(time.Align(Align.Stretch, Align.Center));
        Add(products.Grow().Align(Align.Center, Align.Stretch));
    }

    protected override void Update(float elapsed)
    {
        base.Update(elapsed);
        header.active = !WindowSystem.isLow;
    }

    /// <param name="unfolded">How many of the goods are shown so far.</param>
    public void SetInfo(ShopSection section, Product[] goods, int unfolded)
    {
        var areOthers = this.section == section && !HasSame(goods);
        (this.section, this.goods) = (section, goods);
        title.SetText(section.title);
        time.active = section.secondsLeft != null;
        if (section.secondsLeft is { } left) time.SetTime(left, "Shop|TimeLeft");
        products.Fill<ProductComponent>(unfolded, (part, index) =>
        {
            part.SetInfo(goods[index]);
            if (areOthers) part.motion.Appear(); // else all would leap to their new places
        });
    }

    private bool HasSame(Product[] others)
        => goods.Length == others.Length && goods.Zip(others).All(pair => AreSame(pair.First.content, pair.Second.content));

    private static bool AreSame(CargoTO[] things, CargoTO[] others)
        => things.Length == others.Length && things.Zip(others).All(pair => GiftTable.AreSame(pair.First, pair.Second));
}
