/*
 * Holds points for one hero, added up but not shown as an amount.
 */
namespace VL2.ServerApi.Gifts;

public sealed class SkillPoint : GiftBase
{
    public int heroId;
    public int count;
}
