using VL2.Database;
using VL2.ServerApi;

namespace Server.People;

/// <summary>Random emotions that the player doesn't have yet.</summary>
public sealed class Emotions : RandomNewItem
{
    public override CargoTO Show(int hero = 0) => GiftKinds.Make(GiftType.Emotion, 0, count);

    private protected override IEnumerable<(CargoTO thing, Action take)> FindMissing(CallContext context)
        => from emotion in context.server.records.Get<EmotionInfo>(emotion => !context.HasEmotion(emotion.clientId))
           select (GiftKinds.Make(GiftType.Emotion, emotion.clientId, 1), new Action(() => context.person.emotions.Add(emotion.clientId)));
}
