namespace Server.People;

/// <summary>Borders for portraits.</summary>
internal sealed class BorderShelf() : Shelf(Start)
{
    private const int Start = 700;

    public static int GetId(int border) => Start + border;

    public override IEnumerable<Product> GetProducts(Turn turn)
        => from kind in turn.economy.shop.borders
           from border in kind.ids
           select Product.Of(GetId(border), border, kind.price, [new Border { id = border }]) with { isSold = turn.HasBorder(border) };
}
