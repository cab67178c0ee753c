/*
 * Checks what a product component shows and does for different products, without the shop around
 * it. The constructor opens a window with a single component, which most tests fill through Show
 * and then compare as a list of visible texts. Buy presses the price button of whatever product
 * was shown last, and the product's callback records the price in a list. The alignment test opens
 * a shelf of three components instead.
 */
using Game.Tests.Online;
using Stage.Texts;
using Stage.Windows;
using Stage.Windows.Components;
using Stage.Windows.Layout;
using VL2.Database;
using VL2.Profiles;
using VL2.Rewards;
using VL2.ServerApi;
using VL2.Shop;

namespace Game.Tests.Shop;

public sealed class ProductTests : OnlineTest<FakeServer>
{
    private readonly ProductComponent part;
    /// <summary>
    /// Filled by the callback of the product in the reuse test, in the order of the presses.
    /// </summary>
    private readonly List<int> prices = [];

    public ProductTests()
    {
        Onboarding.isWanted = false; // new players see no discounts
        part = WindowSystem.Show<Window>()!.Get<ProductComponent>()!;
    }

    /// <summary>The same component shows one product after the other, so nothing may remain from the last one.</summary>
    [Fact]
    public void AReusedProductShowsNothingOfTheLastOne()
    {
        // The callback reads the price from the pressed button and not from the product, so a
        // button that kept an old cost would be noticed. With an old price of 50, the price of 40
        // gives (50 − 40) / 50 = 20% off. Only the products for 40 and 45 are pressed, hence the
        // two entries at the end.
        var product = new Product([CraftManager.MakeCargo(GiftType.Chest, 13, 1)], Gems(40), button => prices.Add(button.cost[0].currency.count));
        Assert.Equal(["Trunk", "50", "40", "−20%"], Show(product with { oldPrice = Gems(50) }));
        Buy();
        Assert.Equal(["Trunk", "Bought"], Show(product with { isSold = true }));
        Assert.Equal(["Trunk", "Free"], Show(product with { price = [] }));
        Assert.Equal(["Trunk", "45"], Show(product with { price = Gems(45) }));
        Buy();
        Assert.Equal([40, 45], prices);
    }

    /// <summary>
    /// The chest shown afterwards in the same component must have neither rarity nor hero line, so
    /// this also covers what a skin could leave behind.
    /// </summary>
    [Fact]
    public void SkinProductShowsItsRarityAndHero()
    {
        SocialUtils.player.SetInfo(new() { updateMask = (long)ProfileRequestMask.Heroes, heroes = [new() { clientId = 5, level = 1 }] });
        var look = new ProductTO { content = [CraftManager.MakeCargo(GiftType.SkinHero, 5, 1)], price = Gems(80) };
        Assert.Equal(["Rare", "Grandfather Goose", "Hero: Stormcaller", "80"], Show(Product.Of(look)));
        Assert.Equal(["Trunk", "80"], Show(Product.Of(new() { content = [CraftManager.MakeCargo(GiftType.Chest, 13, 1)], price = Gems(80) })));
    }

    [Fact]
    public void NewBadgeIsDrawnAboveProductPicture()
    {
        var star = ProductDisplay.Of<ImageComponent>(picture => picture.picture = "icon/star");
        part.SetInfo(new([], Gems(40), _ => { }) { isNew = true, display = star });
        var drawn = part.FindAllInChildren<ImageComponent>()
            .Where(image => image.isActiveInTree && !image.picture.isEmpty).Select(image => image.picture);
        // The order in which the images are found stands for the drawing order: the badge has to
        // come after the picture, or it would be covered. Further images don't matter.
        Assert.Equal(["icon/star", "icon/new"], drawn.Take(2));
    }

    /// <summary>Expensive products also give points for an event.</summary>
    [Fact]
    public void EventPointsOfAProductAreShownAndExplained()
    {
        var gold = new Product([CraftManager.MakeCargo(GiftType.Gold, 0, 2800)], Gems(100), _ => { })
        {
            bonus = CraftManager.MakeCargo(GiftType.ChallengePoint, 114, 10),
        };
        // The narrow size has to be set before the product is shown, because the overlap check
        // below depends on it.
        part.Size(120, 260); // as in a small window
        Assert.Equal(["2,800", "10"], Show(gold).Where(text => text is "2,800" or "10"));
        Assert.False(driver.Find("2,800").placeOnStage.Overlaps(driver.Find("10").placeOnStage));
        driver.Click(driver.Find("2,800").FindInParents<ButtonComponent>()!);
        driver.Settle();
        Assert.Contains($"+ {GameResourcesManager.Get(gold.bonus).GetTitle()}", driver.Dump());
    }

    /// <summary>With large texts the cards at the market are small.</summary>
    [Theory]
    [InlineData(230)]
    [InlineData(400)]
    public void CardNameIsShownOnceAtAnyProductHeight(float height)
    {
        var card = SkillsManager.GetAllSkills(SkillSlotType.Any)[0];
        part.Height(height);
        var shown = Show(new([CraftManager.MakeCargo(GiftType.Card, card.clientId, 1)], Gems(40), _ => { }));
        // Fails if the name is missing as well as if it appears twice.
        Assert.Single(shown, Localization.Get(DeckCard.Of(card)!.info.GetTitle()));
    }

    /// <summary>The bottoms of products are aligned, however much text each of them has.</summary>
    [Fact]
    public void ProductsInRowAreAlignedAtBottom()
    {
        var chest = new Product([CraftManager.MakeCargo(GiftType.Chest, 13, 1)], Gems(40), _ => { });
        // The three differ in their amount of text: a plain chest, one with a remaining count and
        // a note, and a sold one. Zip stops at the shorter list, so the shelf needs a component
        // for each product, or some would go unchecked.
        Product[] goods = [chest, chest with { countLeft = 3, note = text => text.SetText("Shop|Best") }, chest with { isSold = true }];
        var parts = WindowSystem.Show<Shelf>()!.FindAllInChildren<ProductComponent>().ToArray();
        foreach (var (part, product) in parts.Zip(goods)) part.SetInfo(product);
        driver.Settle();
        // Equal bottoms leave one distinct value. The sold product needs a button, too, as its
        // position is read here.
        Assert.Single(parts.Select(part => part.FindInChildren<ButtonComponent>()!.placeOnStage.yMax).Distinct());
    }

    private void Buy()
    {
        driver.Run(Theme.reactionTime); // an earlier press would count as a double click
        driver.Click(part.FindInChildren<CostButtonComponent>()!);
    }

    /// <summary>
    /// Puts the product into the shared component, waits for the layout to settle and returns the
    /// texts in tree order. Hidden and empty ones are left out, so a text that is merely switched
    /// off counts as gone.
    /// </summary>
    private string[] Show(Product product)
    {
        part.SetInfo(product);
        driver.Settle();
        return [.. part.FindAllInChildren<TextComponent>().Where(text => text.isActiveInTree && text.text != "").Select(text => text.text)];
    }

    /// <summary>
    /// Gold is zero, and the callback that records prices relies on the gems being the first entry.
    /// </summary>
    private static CostTO[] Gems(int count) => new CostResources(gold: 0, gems: count).ToCostArray();

    private sealed class Shelf : LayoutWindow
    {
        protected override void BuildLayout(UiBuilder ui)
            => ui.Root(ui.Row(new ProductComponent(), new ProductComponent(), new ProductComponent()).Align(Align.Center));
    }

    private sealed class Window : LayoutWindow
    {
        protected override void BuildLayout(UiBuilder ui) => ui.Root(new ProductComponent().Align(Align.Center));
    }
}
