namespace VL2.ServerApi.Gifts;

public sealed class ChallengePoint : GiftBase, ICargoItem<ChallengePoint>
{
    public int challengeId;
    public int count;

    public bool IsEquals(ChallengePoint other) => challengeId == other.challengeId;

    public void Add(ChallengePoint other) => count += other.count;
}
