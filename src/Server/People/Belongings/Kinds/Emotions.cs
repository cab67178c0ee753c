using VL2.Database;
using VL2.ServerApi;

namespace Server.People;

/// <summary>Random emotions that the player doesn't have yet.</summary>
public sealed class Emotions : Novelty
{
    public override CargoTO Show(int hero = 0) => GiftTable.Make(GiftType.Emotion, 0, count);

    private protected override IEnumerable<(CargoTO thing, Action take)> FindMissing(Turn turn)
        => from emotion in turn.server.records.Get<EmotionInfo>(emotion => !turn.HasEmotion(emotion.clientId))
           select (GiftTable.Make(GiftType.Emotion, emotion.clientId, 1), new Action(() => turn.person.emotions.Add(emotion.clientId)));
}
