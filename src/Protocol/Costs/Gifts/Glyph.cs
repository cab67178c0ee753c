/*
 * Holds only an amount, so all glyphs add up to one gift.
 */
namespace VL2.ServerApi.Gifts;

public sealed class Glyph : GiftBase
{
    public int count;
}
