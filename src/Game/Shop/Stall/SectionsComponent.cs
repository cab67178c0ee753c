using KX;
using Stage.Windows;
using Stage.Windows.Components;
using Stage.Windows.Layout;
using VL2.ServerApi;

namespace VL2.Shop;

/// <summary>The shop's sections side by side in a scroll view.</summary>
internal sealed class SectionsComponent : ScrollComponent
{
    private const int SeenAtOnce = 4, Unfolding = 2;

    private readonly ListComponent sections;

    /// <summary>
    /// The section that was opened directly, for example with its tab; null after the player has scrolled. It counts as the current section even
    /// before the view has reached it.
    /// </summary>
    private ShopSection? goal;

    private (ShopSection section, Product[] products)[] shown = [];

    /// <summary>The position of each section's left edge in the last layout.</summary>
    private (ShopSection section, float start)[] starts = [];

    /// <summary>The number of products to show so far. The others are added in later frames, so that the shop opens faster.</summary>
    private int unfolded = SeenAtOnce;

    public SectionsComponent()
        : this(new()
        {
            template = () => new SectionComponent(), layout = LineLayout.Row(2 * Theme.panelPadding),
            padding = (Theme.gap, 0, Theme.gap, BoothComponent.BarRoom),
        })
    { }

    private SectionsComponent(ListComponent sections) : base(sections, horizontal: true, vertical: false) => this.sections = sections;

    /// <summary>The index of the section that was opened directly, or else of the section to which the player has scrolled.</summary>
    public int current => goal != null ? Find(goal) : int.Max(0, Enumerable.Range(0, sections.Count).Count(index => IsSeen(GetStart(index))) - 1);

    private int count => shown.Sum(found => found.products.Length);

    public void SetInfo((ShopSection section, Product[] products)[] shown)
    {
        this.shown = shown;
        if (goal != null && Find(goal) < 0) goal = null; // sections without products disappear
        Fill();
    }

    public void Lead(int index)
    {
        if (index > 0) CreateSections(count);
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

    /// <summary>
    /// The area that scrolls into view when a product is selected. It is limited to the product's section, so that no part of the next section
    /// appears.
    /// </summary>
    protected override Rect FindSurroundings(WindowObject part)
        => base.FindSurroundings(part).Intersect(PlaceOf(part.FindInParents<SectionComponent>()!).Inset(-Theme.gap));

    protected override void Update(float elapsed)
    {
        base.Update(elapsed);
        CreateSections(unfolded + Unfolding);
    }

    private void CreateSections(int wanted)
    {
        if (unfolded >= count) return;
        unfolded = wanted;
        Fill();
    }

    /// <summary>Makes each section wide enough to fill the view, and keeps the current section in view if the sections to its left change.</summary>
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
        var before = 0; // the number of products in the sections to the left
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

/// <summary>A section with its title above the products.</summary>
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
        header.active = !WindowSystem.isScreenLow;
    }

    /// <param name="unfolded">The number of products to show so far.</param>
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
            if (areOthers) part.motion.Appear(); // only if the goods were replaced, not at each refresh
        });
    }

    private bool HasSame(Product[] others)
        => goods.Length == others.Length && goods.Zip(others).All(pair => AreSame(pair.First.content, pair.Second.content));

    private static bool AreSame(CargoTO[] things, CargoTO[] others)
        => things.Length == others.Length && things.Zip(others).All(pair => GiftKinds.AreSame(pair.First, pair.Second));
}
