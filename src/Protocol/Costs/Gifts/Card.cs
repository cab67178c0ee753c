/*
 * Serves two cargo fields: cards compare skill and hero, boosters only the skill.
 */
namespace VL2.ServerApi.Gifts;

public sealed class Card : GiftBase
{
    public int heroId;
    public int skillId;
    public int count;
}
