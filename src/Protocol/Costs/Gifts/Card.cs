namespace VL2.ServerApi.Gifts;

public sealed class Card : GiftBase, ICargoItem<Card>
{
    public int heroId;
    public int skillId;
    public int count;

    public bool IsEquals(Card other) => (heroId, skillId) == (other.heroId, other.skillId);

    public void Add(Card other) => count += other.count;
}
