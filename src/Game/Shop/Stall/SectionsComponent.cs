using KX;
using Stage.Windows;
using Stage.Windows.Components;
using Stage.Windows.Layout;

namespace VL2.Shop;

/// <summary>All sections side by side. It knows at which of them the player is.</summary>
internal sealed class SectionsComponent : ScrollComponent
{
    private const int SeenAtOnce = 4, Unfolding = 2;

    private readonly ListComponent sections;

    /// <summary>The section to which the player was led. It may lie too near to the end to come to the beginning of the view.</summary>
    private int? goal;

    private (ShopSection section, Product[] products)[] shown = [];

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
    public int current
        => goal ?? int.Max(0, Enumerable.Range(0, sections.Count).TakeWhile(index => GetStart(index) <= offset.x + size.x / 4).Count() - 1);

    private int count => shown.Sum(found => found.products.Length);

    public void SetInfo((ShopSection section, Product[] products)[] shown)
    {
        this.shown = shown;
        if (goal >= shown.Length) goal = null; // the last section can be sold out before the player's eyes
        Fill();
    }

    public void Lead(int index)
    {
        if (index > 0) Unfold(count);
        window?.UpdateLayout();
        goal = index;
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
    /// Makes each section as wide as all that is seen at once, or wider. When that width changes, the player stays where they were led.
    /// </summary>
    protected override void ArrangeParts()
    {
        for (var i = 0; i < sections.Count; i++) sections.GetItem<SectionComponent>(i).MinWidth(size.x - 2 * Theme.gap);
        base.ArrangeParts();
        GoToGoal();
    }

    private void GoToGoal()
    {
        if (goal < sections.Count) Reveal(new(GetStart(goal.Value) - Theme.gap, 0, size.x, 0));
    }

    private void Fill()
    {
        var before = 0; // products of the sections further left
        sections.Fill<SectionComponent>(CountSections(), (part, index) =>
        {
            var (section, products) = shown[index];
            part.SetInfo(section, products[..int.Min(products.Length, unfolded - before)]);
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

    public void SetInfo(ShopSection section, Product[] goods)
    {
        title.SetText(section.title);
        time.active = section.secondsLeft != null;
        if (section.secondsLeft is { } left) time.SetTime(left, "Shop|TimeLeft");
        products.Fill<ProductComponent>(goods.Length, (part, index) => part.SetInfo(goods[index]));
    }
}
